#include "visuals/flares/FlareMesh.h"

#include "mesh/MeshData.h"
#include "support/GameView.h"
#include "visuals/flares/FlareGenerator.h"
#include "visuals/flares/FlareMeshParameters.h"

#include <gtest/gtest.h>

using enum FlareSettings::MeshType;

namespace {
MeshData Build(FlareSettings settings) {
	settings.globalScale /= FlareGenerator::DebugGlobalScale;
	MeshData mesh;
	createFlare(mesh, settings);
	return mesh;
}

float Area(const MeshData& mesh) {
	float area = 0;
	for (size_t i = 0; i < mesh.indices.size(); i += 3)
		area += MeshData::area(mesh.verts.at(mesh.indices[i]), mesh.verts.at(mesh.indices[i + 1]),
							   mesh.verts.at(mesh.indices[i + 2]));
	return area;
}
} // namespace

TEST(FlareMeshTest, ShapesCoverTheirAreaExactlyOnce) {
	TestApp app;
	for (int n = 3; n <= 64; ++n) {
		SCOPED_TRACE(n);
		const float step = 360.0f / float(n) * DEG_TO_RAD, polygon = float(n) * Sin(step) / 2;
		EXPECT_NEAR(Area(Build({.meshType = Ring, .streakCount = n, .effectMinMaxValues = {1, 2}})), 3 * polygon,
					1e-3f);
		EXPECT_NEAR(Area(Build({.meshType = Circle, .streakCount = n})), polygon, 1e-3f);
		EXPECT_NEAR(Area(Build({.meshType = Anamorphic, .streakCount = n, .squeeze = {1, 0.5f}})), polygon / 2, 1e-3f);
		EXPECT_NEAR(Area(Build({.streakCount = n, .midLength = 0.3f})), float(n) * 0.3f * Sin(step / 2), 1e-3f);
	}
	EXPECT_EQ(Build({.meshType = Star}).VertexCount(), 1);
	EXPECT_EQ(Build({.meshType = Ring}).VertexCount(), 0);
}

TEST(FlareMeshTest, ClonesAreSqueezedThenSpreadThenTurned) {
	TestApp app;
	const FlareSettings settings{
		.streakCount = 5, .angleOffset = 90, .squeeze = {1, 0.5f}, .cloneCount = 3, .cloneDistance = 2};
	const MeshData mesh = Build(settings);
	ASSERT_EQ(mesh.VertexCount(), 84);
	ASSERT_EQ(mesh.IndicesCount(), 240);
	EXPECT_EQ(mesh.indices[60], 21);
	constexpr int FIRST_TIP = 4;
	EXPECT_TRUE(Near(mesh.verts[FIRST_TIP], {-2.5f, 0, 0}));
	EXPECT_TRUE(Near(mesh.verts[21 + FIRST_TIP], {0, -2.5f, 0}));
	EXPECT_EQ(settings.HalfStreakAngle(), 60);
}

TEST(FlareMeshTest, EveryNameHasAMeshAndAnUnknownOneShowsNothing) {
	const GameView view;
	for (const std::string_view name : FlareMesh::warmupFlareMeshNames) {
		ASSERT_TRUE(Alive(FlareGenerator::GetFlare(name))) << name;
		EXPECT_GT(MeshData::NewMesh(FlareGenerator::GetFlare(name).Get()).IndicesCount(), 0) << name;
	}
	EXPECT_EQ(FlareMesh::Pool().IdleCount(), 18);

	FlareMesh& flare = *FlareMesh::NewFlare();
	flare.CreateMesh(FlareManager::rootScreenEffectLayer(), "unknown", false, ColorSet::Red, LightningCurve::Laser1);
	EXPECT_FALSE(flare.myGO->IsActive());
}
