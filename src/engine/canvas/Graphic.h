#pragma once

#include "engine/canvas/RectTransform.h"
#include "engine/render/Material.h"

class Camera;
class Canvas;
class Mesh;
class VertexBuilder;

// A flat element that a canvas draws and raycasts. Its mesh is rebuilt only after a change.
class Graphic : public Component {
	COMPONENT(Graphic, Component)
public:
	// All PreRender graphics are built before any LatePreRender one, which can therefore use their results.
	enum class Phase { PreRender, LatePreRender };

	Color color{1, 1, 1, 1}; // call DirtyVertices after a change
	Ref<Material> material;  // null: the default material
	bool raycastTarget = true;
	Vec2 touchMargin;     // extends the touch area beyond the rectangle
	int booleanGroup = 0; // graphics of one group get the same cut-outs; 0: no cut-outs
	Phase CustomMeshUpdateOrder = Phase::PreRender;
	bool isShown = true; // false skips the draw call, for a graphic that has faded out

	// Sets the function that cuts a group's holes into a graphic's vertices.
	static void SetBooleanModifier(void (*modifier)(int group, RectTransform& rect, VertexBuilder& builder));
	static const Ref<Material>& DefaultMaterial();

	RectTransform& Rectangle() const;
	Canvas* FindCanvas() const;                           // the nearest ancestor
	bool Covers(Vec2 screen, const Camera* camera) const; // including the touch margin
	void DirtyVertices() { dirty_ = true; }
	virtual Ref<Texture> MainTexture() const { return Texture::White(); }
	Mesh* BuiltMesh() const; // null while there is nothing to draw

protected:
	virtual void Fill(VertexBuilder& builder); // one quad over the rectangle
	// The exact hit test, for a screen point that already lies inside the rectangle.
	virtual bool Hit(Vec2 /*screen*/) const { return true; }
	virtual bool IsOutdated() const { return false; } // true forces a rebuild without DirtyVertices

	void OnEnabled() override;
	void OnDisabled() override;

private:
	friend class Canvas;
	void Build();

	Ref<Mesh> mesh_;
	Rect builtRect_;
	bool dirty_ = true;
};

// Modifies the vertices of the graphic on the same object. Effects run in component order.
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
