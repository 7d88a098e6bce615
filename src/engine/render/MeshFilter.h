#pragma once

#include "engine/objects/Component.h"
#include "engine/render/Mesh.h"

// Holds the mesh for the renderer on the same object. Filters may share a mesh.
class MeshFilter : public Component {
	COMPONENT(MeshFilter, Component)
public:
	Ref<Mesh> mesh;
};
