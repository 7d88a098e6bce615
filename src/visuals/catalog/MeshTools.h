#pragma once

#include "mesh/EngMesh.h"
#include "mesh/MeshData.h"
#include "palette/ColorSet.h"
#include "palette/CurveTypes.h"

namespace MeshTools {

// The style of the glowing lines along a mesh's edges.
struct EdgeLook {
	float lineExtraLength = 0.1f; // beyond both ends of each edge
	float lineWidth = 0.1f;
	float brightness = 1, power = 1;
	LightningCurve curve = LightningCurve::Laser1;
	ColorSet color = ColorSet::Brown; // a second glow gets a random color
	KeshMaterialType material = KeshMaterialType::EdgeLaser;
};

// Creates a scene object that draws a line along every edge of the mesh.
Ref<SceneObject> CreateEdgeMesh(MeshData& meshData, const EdgeLook& look, EngMesh& outEngMesh);
} // namespace MeshTools
