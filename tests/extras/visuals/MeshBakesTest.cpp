#include "extras/visuals/MeshBakes.h"

#include "engine/resources/Resources.h"
#include "support/GameWorld.h"

#include <gtest/gtest.h>

TEST(MeshBakesTest, AnAnisotropicCopyHasUnitTangentsAcrossItsNormals) {
	GameWorld world;
	const Ref<Mesh> box = Load<Mesh>("DevTools/Meshes/Box");
	EngMesh baked;
	const Ref<SceneObject> object = SceneObject::New();
	Bake_AnisotropicMesh::InitNow(*box, object, 1, baked);
	const Mesh& mesh = *baked.UsedMesh();
	EXPECT_EQ(mesh.Triangles().size(), box->Triangles().size());
	ASSERT_EQ(mesh.Tangents().size(), mesh.Positions().size());
	for (size_t i = 0; i < mesh.Positions().size(); i++) {
		const Vec3 tangent{mesh.Tangents()[i].x, mesh.Tangents()[i].y, mesh.Tangents()[i].z};
		EXPECT_NEAR(Dot(mesh.Normals()[i], mesh.Positions()[i]), 0.5f, 1e-5f);
		EXPECT_NEAR(Length(tangent), 1, 1e-5f);
		EXPECT_NEAR(Dot(tangent, mesh.Normals()[i]), 0, 1e-5f);
	}
	Destroy(*object);
}
