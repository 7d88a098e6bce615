#pragma once

#include "engine/base/Math.h"
#include "engine/objects/Component.h"
#include "engine/render/Material.h"
#include "engine/render/Mesh.h"

#include <span>
#include <vector>

// Draws the mesh of its object. Cameras see it while it is enabled and its object active.
class Renderer : public Component {
	COMPONENT(Renderer, Component)
public:
	// One for each sub-mesh. Further ones draw the last sub-mesh once more, on top.
	std::vector<Ref<Material>> materials;

	virtual Mesh* DrawnMesh() = 0; // none: nothing to draw
	// The places of the two bones that move its corners, if it has any.
	virtual bool BonePlaces(Mat4 (&)[2]) { return false; }

	// Below a canvas it is drawn with that, at its place among the graphics.
	bool IsOnCanvas() const { return onCanvas_; }

	static std::span<Renderer* const> All(); // those that are enabled now

protected:
	void OnEnabled() override;
	void OnDisabled() override;
	void OnAncestorsChanged() override;

private:
	int slot_ = -1;
	bool onCanvas_ = false;
};
