#pragma once

#include "engine/render/Mesh.h"
#include "mesh/MeshData.h"

// The one mesh that all lasers share: a flat capsule in the y-z plane with z along the beam. Its rear half-disc is
// skinned to bone 0 and its front half-disc to bone 1, so two bone transforms stretch it into any beam.
namespace BoneLaserHelper {
constexpr int circlePoints = 9; // rim vertices of each half-disc

// Both are built on first use.
const MeshData& LaserData();
const Ref<Mesh>& InstanceMesh();
} // namespace BoneLaserHelper
