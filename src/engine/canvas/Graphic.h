#pragma once

#include "engine/canvas/RectTransform.h"
#include "engine/render/Material.h"

class Camera;
class Canvas;
class Mesh;
class VertexBuilder;

// Something flat that a canvas draws and fingers can touch. Its triangles are made anew only after a change.
class Graphic : public Component {
	COMPONENT(Graphic, Component)
public:
	// All graphics of the first phase are built before any of the second, which may so draw what those found out.
	enum class Phase { PreRender, LatePreRender };

	Color color{1, 1, 1, 1}; // call DirtyVertices after a change
	Ref<Material> material;  // none: the default one
	bool raycastTarget = true;
	Vec2 touchMargin;     // how far beside its rectangle a finger still touches it
	int booleanGroup = 0; // graphics of one group have the same holes cut into them; 0: none
	Phase CustomMeshUpdateOrder = Phase::PreRender;
	bool isShown = true; // false spares the drawing of what is dark anyway

	// Cuts the holes of `group` into what a graphic has built.
	static void SetBooleanModifier(void (*modifier)(int group, RectTransform& rect, VertexBuilder& builder));
	static const Ref<Material>& DefaultMaterial();

	RectTransform& Rectangle() const;
	Canvas* FindCanvas() const;                           // the nearest one above
	bool Covers(Vec2 screen, const Camera* camera) const; // with its margin
	void DirtyVertices() { dirty_ = true; }
	virtual Ref<Texture> MainTexture() const { return Texture::White(); }
	Mesh* BuiltMesh() const; // none while there is nothing to draw

protected:
	virtual void Fill(VertexBuilder& builder); // one quad over the rectangle
	// Whether a finger at that point of the screen, which lies inside the rectangle, touches the graphic.
	virtual bool Hit(Vec2 /*screen*/) const { return true; }
	virtual bool IsOutdated() const { return false; } // something that it draws from has changed

	void OnEnabled() override;
	void OnDisabled() override;

private:
	friend class Canvas;
	void Build();

	Ref<Mesh> mesh_;
	Rect builtRect_;
	bool dirty_ = true;
};

// Rewrites what the graphic on the same object has built, in the order of the components.
class MeshEffect : public Component {
	COMPONENT(MeshEffect, Component)
protected:
	virtual void Modify(VertexBuilder& builder) = 0;
	void DirtyVertices() const; // of the graphic

	void OnEnabled() override;
	void OnDisabled() override;

private:
	friend class Graphic;
};
