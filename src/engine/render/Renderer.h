#pragma once

#include "engine/base/Math.h"
#include "engine/objects/Component.h"
#include "engine/render/Material.h"
#include "engine/render/Mesh.h"

#include <span>
#include <vector>

// The base of components that draw a mesh. It is drawn while it is enabled and its object is active.
class Renderer : public Component {
	COMPONENT(Renderer, Component)
public:
	// One per sub-mesh. Extra materials draw the last sub-mesh again.
	std::vector<Ref<Material>> materials;

	virtual Mesh* DrawnMesh() = 0; // null if there is nothing to draw
	// Writes the two skinning matrices. False for a renderer without bones.
	virtual bool BoneMatrices(Mat4 (&)[2]) { return false; }

	// A renderer below a canvas is drawn by that canvas, in hierarchy order with its graphics.
	bool IsOnCanvas() const { return onCanvas_; }

	static std::span<Renderer* const> All(); // the enabled renderers

protected:
	void OnEnabled() override;
	void OnDisabled() override;
	void OnAncestorsChanged() override;

private:
	int slot_ = -1;
	bool onCanvas_ = false;
};
