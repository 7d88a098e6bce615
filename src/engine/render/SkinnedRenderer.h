#pragma once

#include "engine/objects/SceneObject.h"
#include "engine/render/Renderer.h"

// Draws a mesh whose corners follow two bones: those with bone 0 the first, those with bone 1 the second. Where its
// own object lies plays no part, so it is never left out as out of sight.
class SkinnedRenderer : public Renderer {
	COMPONENT(SkinnedRenderer, Renderer)
public:
	Ref<Mesh> mesh;
	std::vector<Ref<SceneObject>> bones; // replaceable at any time
	Bounds localBounds;                  // stored only

	Mesh* DrawnMesh() override;
	bool BonePlaces(Mat4 (&places)[2]) override;
};
