#include "extras/visuals/ExplosionTestMesh.h"

#include "engine/render/Material.h"
#include "engine/render/MeshRenderer.h"
#include "support/GameWorld.h"
#include "visuals/effects/ParticleExplosionHandler.h"

#include <gtest/gtest.h>

#include <algorithm>

TEST(ExplosionTestMeshTest, TheMasterHasNormalsAndCanBeExploded) {
	GameWorld world;
	const Ref<SceneObject> master = CreateExplosionTestMaster();
	const Ref<Mesh> mesh = master->Find<MeshFilter>()->mesh;
	ASSERT_EQ(mesh->Positions().size(), 300u);
	ASSERT_EQ(mesh->Normals().size(), 300u);
	for (size_t i = 0; i < 300; i++) {
		EXPECT_NEAR(Length(mesh->Normals()[i]), 1, 1e-4f);
		EXPECT_NEAR(Dot(mesh->Normals()[i], mesh->Positions()[i]), 0, 1e-4f) << "each triangle surrounds the origin";
	}

	const auto drawn = [&] {
		return std::ranges::count_if(Renderer::All(), [&](const Renderer* renderer) {
			const MeshFilter* filter = renderer->Owner().Find<MeshFilter>();
			return filter && filter->mesh == mesh && renderer->materials.at(0)->name == "TriangleExplosion";
		});
	};
	EXPECT_EQ(drawn(), 0);
	ParticleExplosionHandler::CreateExplosion(master, master->ToWorld(), {});
	EXPECT_EQ(drawn(), 1);
	world.FlyFor(1);
	EXPECT_EQ(drawn(), 0);
	Destroy(*master);
}
