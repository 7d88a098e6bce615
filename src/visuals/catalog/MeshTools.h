#pragma once

#include "mesh/EngMesh.h"
#include "mesh/MeshData.h"
#include "palette/ColorSet.h"
#include "palette/CurveTypes.h"

namespace MeshTools {

// The lines of light along a body's edges.
struct EdgeLook {
	float lineExtraLength = 0.1f; // beyond both ends of each edge
	float lineWidth = 0.1f;
	float brightness = 1, power = 1;
	LightningCurve curve = LightningCurve::Laser1;
	ColorSet color = ColorSet::Brown; // a second glow around them is of any colour
	KeshMaterialType material = KeshMaterialType::EdgeLaser;
};

// Draws them along each edge of the mesh, on a new object.
Ref<SceneObject> CreateEdgeMesh(MeshData& meshData, const EdgeLook& look, EngMesh& outEngMesh);
}
