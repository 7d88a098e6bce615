/*
 * Builds the shared capsule once from two half-discs, bright at the center and dark at the rim,
 * and joins them with a body that has no area until the bones move apart.
 */
#include "visuals/lasers/BoneLaserHelper.h"

#include "engine/base/PerApp.h"
#include "mesh/MeshHelper.h"
#include "palette/LightingUV.h"

#include <numbers>

namespace {
using BoneLaserHelper::circlePoints;

void AddHalfDisc(MeshData& mesh, uint8_t bone) {
	constexpr float PI = std::numbers::pi_v<float>;
	const int center = mesh.VertexCount();
	mesh.verts.emplace_back();
	mesh.uv1_2.push_back(VisualHelpers::CalcLightingUV(1));
	for (int i = 0; i < circlePoints; ++i) {
		// Bone 0 sweeps 0 to 180 degrees in steps of 22.5, which puts z at or below 0; bone 1
		// sweeps on to 360 for the front half.
		const float angle = bone * PI + i * PI / (circlePoints - 1);
		mesh.verts.push_back({0, Cos(angle), -Sin(angle)});
		mesh.uv1_2.push_back(VisualHelpers::CalcLightingUV(0));
		if (i > 0) mesh.indices.insert(mesh.indices.end(), {center, center + i, center + i + 1});
	}
	// Fills only the new entries, so the first disc keeps bone 0.
	mesh.weights.resize(mesh.verts.size(), bone);
	mesh.bindPoses.emplace_back();
}

struct SharedLaser {
	MeshData staticLaser;
	MeshHelper meshHelper;

	SharedLaser() {
		AddHalfDisc(staticLaser, 0);
		AddHalfDisc(staticLaser, 1);
		// The body: one quad on each side of the center line.
		const int end = circlePoints + 1, last = 2 * end - 1;
		// With 9 rim points the centers are 0 and 10. Rims 1 and 19 bound the side at y = 1, rims
		// 9 and 11 the side at y = -1.
		staticLaser.indices.insert(staticLaser.indices.end(),
								   {0, end, 1, 1, end, last, 0, end - 1, end, end - 1, end + 1, end});
		meshHelper.SetFrom(&staticLaser, MeshHelper::I_V_UV | MeshHelper::Weights | MeshHelper::Poses |
											 MeshHelper::Bounds | MeshHelper::UploadMesh);
	}
};
} // namespace

const MeshData& BoneLaserHelper::LaserData() { return PerApp<SharedLaser>().staticLaser; }
const Ref<Mesh>& BoneLaserHelper::InstanceMesh() { return PerApp<SharedLaser>().meshHelper.GetMesh(); }
