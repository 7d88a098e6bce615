#pragma once

#include "core/runtime/EngBehavior.h"
#include "engine/render/Material.h"
#include "engine/render/Mesh.h"

// Shows a smooth mesh on its object with the vertex normals bent towards the face normals, for a faceted look.
class debug_normalFlatteniceTest : public EngBehavior {
	COMPONENT(debug_normalFlatteniceTest, EngBehavior)

public:
	void makeMesh();

	Ref<Mesh> smoothMesh;
	Ref<Material> testMaterial;
	float flattenValue = 0.8f; // 0 = smooth, 1 = flat

private:
	Ref<Mesh> mesh_;
};
