#include "extras/visuals/ExplosionTestMesh.h"

#include "engine/base/Random.h"
#include "maths/random/ZELRandoms.h"
#include "palette/LightingUV.h"

FastMeshData CreateExplosionTestMesh() {
	FastMeshData mesh = FastMeshData::GetEmpty(300);
	for (int i = 0; i < 100; i++) {
		Vec3 corners[3];
		for (Vec3& corner : corners) corner = ZELRandoms::RandomVector3(1);
		const Vec3 centre = (corners[0] + corners[1] + corners[2]) / 3;
		const Quat turn = Random::Rotation();
		const Vec3 flight = Normalized(Random::Rotation() * Vec3::Forward);
		const float speed = Random::Range(-100.0f, 100.0f);
		for (int k = 0; k < 3; k++) {
			constexpr float LIGHT[] = {1, 0.98f, 0.95f};
			mesh.finalIndices.Add(mesh.VertexCount());
			mesh.finalVerts.Add(turn * (corners[k] - centre));
			mesh.finalUVs.Add(VisualHelpers::CalcLightingUV(LIGHT[k]));
			mesh.finalUV2s.push_back({flight.x, flight.y, flight.z, speed});
		}
	}
	return mesh;
}
