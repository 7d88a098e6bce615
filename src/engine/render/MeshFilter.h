#pragma once

#include "engine/objects/Component.h"
#include "engine/render/Mesh.h"

// Holds the mesh that the renderer on the same object draws. Several may share one.
class MeshFilter : public Component {
	COMPONENT(MeshFilter, Component)
public:
	Ref<Mesh> mesh;
};
