#pragma once

#include "engine/render/MeshFilter.h"
#include "engine/render/Renderer.h"

// Draws the mesh of the MeshFilter on the same object, where the object is.
class MeshRenderer : public Renderer {
	COMPONENT(MeshRenderer, Renderer)
public:
	Mesh* DrawnMesh() override;

private:
	Ref<MeshFilter> filter_; // the one found last
};
