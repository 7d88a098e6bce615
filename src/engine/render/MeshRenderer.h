#pragma once

#include "engine/render/MeshFilter.h"
#include "engine/render/Renderer.h"

// Draws the mesh of the MeshFilter on its object, with that object's transform.
class MeshRenderer : public Renderer {
	COMPONENT(MeshRenderer, Renderer)
public:
	Mesh* DrawnMesh() override;

private:
	Ref<MeshFilter> filter_; // cached
};
