#include "extras/visuals/ExplosionTestMesh.h"

#include "engine/base/Random.h"
#include "math/random/ZELRandoms.h"
#include "mesh/FastMeshData.h"
#include "palette/LightingUV.h"
#include "shapes/MeshObjects.h"
#include "visuals/catalog/MeshRendererLinker.h"

static FastMeshData CreateExplosionTestMesh() {
	FastMeshData mesh = FastMeshData::GetEmpty(300);
	for (int i = 0; i < 100; i++) {
		Vec3 vertices[3];
		for (Vec3& vertex : vertices) vertex = ZELRandoms::RandomVector3(1);
		const Vec3 center = (vertices[0] + vertices[1] + vertices[2]) / 3;
		const Quat rotation = Random::Rotation();
		const Vec3 normal = rotation * Normalized(Cross(vertices[1] - vertices[0], vertices[2] - vertices[0]));
		const Vec3 direction = Normalized(Random::Rotation() * Vec3::Forward);
		const float speed = Random::Range(-100.0f, 100.0f);
		for (int k = 0; k < 3; k++) {
			constexpr float PROFILE[] = {1, 0.98f, 0.95f};
			mesh.finalIndices.Add(mesh.VertexCount());
			mesh.finalVerts.Add(rotation * (vertices[k] - center));
			mesh.finalNormals.Add(normal);
			mesh.finalUVs.Add(VisualHelpers::CalcLightingUV(PROFILE[k]));
			mesh.finalUV2s.push_back({direction.x, direction.y, direction.z, speed});
		}
	}
	return mesh;
}

Ref<SceneObject> CreateExplosionTestMaster() {
	constexpr float REACH = 50;
	const Ref<SceneObject> master = NewHiddenMeshObject("explosion test", CreateExplosionTestMesh(), REACH, nullptr);
	master->Add<MeshRendererLinker>();
	return master;
}
