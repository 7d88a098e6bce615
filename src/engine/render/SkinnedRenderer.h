#pragma once

#include "engine/objects/SceneObject.h"
#include "engine/render/Renderer.h"

// Draws a mesh whose vertices each follow one of two bones. Its own transform is ignored, and it is never culled.
class SkinnedRenderer : public Renderer {
	COMPONENT(SkinnedRenderer, Renderer)
public:
	Ref<Mesh> mesh;
	std::vector<Ref<SceneObject>> bones; // may be replaced at any time
	Bounds localBounds;                  // not used for culling

	Mesh* DrawnMesh() override;
	bool BoneMatrices(Mat4 (&matrices)[2]) override;
};
