#include "visuals/catalog/MeshPool.h"

#include "mesh/KeshMaterial.h"
#include "support/TestApp.h"
#include "visuals/catalog/MeshCatalog.h"

#include <gtest/gtest.h>

namespace {

struct MeshPoolTest : testing::Test {
	MeshPoolTest() { MeshSetups_Walls::Warmup(); }

	static std::unique_ptr<ClonedMeshInfo> Get(std::string_view name, const MeshSettings& settings = {}) {
		return MeshPool::GetFromAllMeshes(name, settings, VisualSettings::DefaultWall(ColorSet::Gray));
	}

	TestApp app;
};

TEST_F(MeshPoolTest, ClonesShareAMasterButNotTheirMaterials) {
	const MeshSettings size = MeshSettings::emptyDim(Vec2{2, 4});
	const auto first = Get("wall_square", size), second = Get("wall_square", size);
	EXPECT_EQ(&first->refCreationInfo, &second->refCreationInfo);
	EXPECT_NE(&first->refCreationInfo, &Get("wall_square", MeshSettings::emptyDim(Vec2{4, 2}))->refCreationInfo);
	EXPECT_NE(first->refMeshLinker->hackGetMainMaterial().Get(), second->refMeshLinker->hackGetMainMaterial().Get());
	EXPECT_TRUE(first->clonedGO->Find<MeshRenderer>()->IsEnabled());
	EXPECT_FALSE(first->refCreationInfo.resultMeshes[0]->Find<MeshRenderer>()->IsEnabled());

	const Ref<SceneObject> object = first->clonedGO;
	const Ref<Material> material = first->refMeshLinker->hackGetMainMaterial();
	material->Set(KeshMaterial::Property_AmbientUVOffset, Vec4{0.4f, 0.4f, 0, 0});
	first->Recycle();
	app.Step();
	EXPECT_FALSE(Alive(object));
	EXPECT_TRUE(Alive(second->clonedGO));
	EXPECT_NEAR(first->fullMeshOOBB().HalfWidth(), 2.1f, 1e-3f);

	ASSERT_EQ(Get("wall_square", size)->refMeshLinker->hackGetMainMaterial(), material);
	EXPECT_EQ(material->GetVector(KeshMaterial::Property_AmbientUVOffset).x, 0) << "left over from its last user";
}

TEST_F(MeshPoolTest, AnEventIsAnInvisibleBox) {
	const auto marker = Get("event", MeshSettings::emptyDim(Vec2{3, 2}));
	EXPECT_TRUE(Near(marker->fullMeshOOBB().Min, Vec3{-3, -2, -0.1f}));
	EXPECT_TRUE(Near(marker->fullMeshOOBB().Max, Vec3{3, 2, 0.1f}));
	EXPECT_FALSE(marker->clonedGO->Find<MeshRenderer>());
}

TEST_F(MeshPoolTest, AMissingMeshIsReportedOnceAndReplacedByTheOldestVisibleOne) {
	app.ExpectError("no mesh: teapot");
	Get("event");
	EXPECT_FALSE(Get("teapot"));

	const auto wall = Get("wall_square");
	Get("wall_hexagon");
	EXPECT_EQ(&Get("teapot")->refCreationInfo, &wall->refCreationInfo);
	EXPECT_EQ(app.Errors().size(), 1u);
}

TEST_F(MeshPoolTest, SegmentsHitAWallOnlyWithinItsOutline) {
	MeshSettings settings = MeshSettings::emptyDim(Vec2{12.4f, 12.4f});
	settings.holeSizing = {2.5f, 2.5f};
	const auto door = Get("wall_triangle_hole", settings);

	// Segments start where they enter the wall's box, which is 0.3 m deep.
	struct Case {
		const char* what;
		Vec3 from, to;
		bool hits;
	};
	const Case cases[] = {
		{"straight through", {0, 2, -0.15f}, {0, 2, 5}, true},
		{"from behind", {0, 2, 0.15f}, {0, 2, -5}, true},
		{"grazing in from beside the tip", {-3, 11, -0.15f}, {3, 11, 0.1f}, true},
		{"leaving the box before it reaches the tip", {-3, 11, -0.15f}, {3, 11, 2}, false},
		{"beside the tip", {-5, 11, -0.15f}, {-5, 11, 5}, false},
		{"through the hole", {2.5f, 5.5f, -0.15f}, {2.5f, 5.5f, 5}, false},
	};
	for (const Case& c : cases) {
		Vec3 hit;
		EXPECT_EQ(door->IsLocalLineShapeHit(c.from, c.to, hit), c.hits) << c.what;
		EXPECT_NEAR(hit.y, c.hits ? c.from.y : 0, 1e-4f) << c.what;
		EXPECT_LT(std::abs(hit.x), 1) << c.what;
	}
}

} // namespace
