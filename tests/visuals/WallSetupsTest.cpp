// Walls tile in the grids of the levels, and doors have the hole that they promise.
#include <cmath>
#include <gtest/gtest.h>

#include "shapes/Bodies.h"
#include "support/TestApp.h"
#include "visuals/MeshCatalogue.h"
#include "visuals/MeshPool.h"
#include "visuals/WallSetups.h"

static const ShapeCreationInfo& Make(const char* name, const MeshSettings& settings) {
	MeshSetups_Walls::Warmup();
	const ShapeCreationInfo* made = MeshPool::getOrCreateFromStore(name, settings);
	EXPECT_TRUE(made) << name;
	return *made;
}

static FastMeshData MeshOf(const ShapeCreationInfo& info) {
	const Mesh& mesh = *info.resultMeshes[0]->Find<MeshFilter>()->mesh;
	FastMeshData data;
	for (Vec3 p : mesh.Positions()) data.finalVerts.Add(p);
	for (int corner : mesh.Triangles()) data.finalIndices.Add(corner);
	return data;
}

TEST(WallSetupsTest, SquaresHaveTheirSizeAndABevelRoundIt) {
	TestApp app;
	for (Vec2 dim : {Vec2{2, 4}, Vec2{9.2f, 1}, Vec2{}}) {
		const ShapeCreationInfo& wall = Make("wall_square", MeshSettings::emptyDim(dim));
		const Vec2 half = dim.x > 0 ? dim : Vec2{3, 3};
		EXPECT_NEAR(wall.origFullOOOBB.HalfWidth(), half.x + 0.1f, 1e-3f);
		EXPECT_NEAR(wall.origFullOOOBB.HalfHeight(), half.y + 0.1f, 1e-3f);
		EXPECT_NEAR(wall.origFullOOOBB.Depth(), 0.3f, 1e-3f);
		EXPECT_NEAR(wall.origFullOOOBB.Center().z, 0, 1e-3f);
		EXPECT_EQ(OpenEdges(MeshOf(wall)), 0);
		EXPECT_TRUE(wall.rayCaster->IsHit({half.x + 0.09f, 0}));
		EXPECT_FALSE(wall.rayCaster->IsHit({half.x + 0.11f, 0}));
	}
}

TEST(WallSetupsTest, HexagonsTileWithoutOverlap) {
	TestApp app;
	for (Vec2 dim : {Vec2{2.77f, 2.13f}, Vec2{2, 2}}) {
		const ShapeCreationInfo& wall = Make("wall_hexagon", MeshSettings::emptyDim(dim));
		const std::vector<Vec2>& outline = wall.stripListOfStripsOfPoints[0][0];
		ASSERT_EQ(outline.size(), 6u);
		// The grid's pitch comes from the sixth corner: the next column stands half a row higher.
		const Vec2 corner = outline[5];
		EXPECT_GT(corner.x, 0);
		const Vec2 next = {corner.x + wall.origStripOOOBB.Right(), wall.origStripOOOBB.Top()};
		for (Vec2 p : outline) {
			const Vec2 moved = p + next * 1.001f;
			EdgeStripInfo hexagon(outline);
			EXPECT_FALSE(hexagon.IsInside(moved));
		}
	}
}

TEST(WallSetupsTest, TheDoorsPassageIsOpen) {
	TestApp app;
	using Triangle = ShapeSetup_WallTriangle;
	for (auto size : {Triangle::TriangleHoleSize::Wide_2_1, Triangle::TriangleHoleSize::Rectangle_18_13,
	                  Triangle::TriangleHoleSize::Square_25_25})
		for (auto angle : {Triangle::TriangleAngle::Angle_Horizontal, Triangle::TriangleAngle::Angle_45,
		                   Triangle::TriangleAngle::Angle_Vertical, Triangle::TriangleAngle::Angle_Circle}) {
			MeshSettings settings = MeshSettings::emptyDim(Vec2{12.4f, 12.4f});
			settings.holeSizing = Triangle::HoleSizeHelper(size);
			settings.effectAngle = Triangle::AngleHelper(angle);
			const ShapeCreationInfo& door = Make("wall_triangle_hole", settings);
			EXPECT_EQ(OpenEdges(MeshOf(door)), 0);
			EXPECT_GT(Volume(MeshOf(door)), 0);

			// The middle of the hole lies a bevel outside the right side, half way up; both halves of the door keep it free.
			const float width = 12.4f * 1.1257007f;
			const Vec2 middle = {0.25f * width + 0.0866f, 6.2f + 0.05f};
			const float turn = settings.effectAngle * DEG_TO_RAD;
			const Vec2 along = {Cos(turn), -Sin(turn)}, across = {Sin(turn), Cos(turn)};
			for (float x : {-0.95f, -0.5f, 0.0f})
				for (float y : {-0.4f, 0.0f, 0.4f}) {
					const Vec2 reach = settings.holeSizing * (settings.effectAngle >= 360 ? 0.6f : 0.85f);
					EXPECT_FALSE(door.rayCaster->IsHit(middle + along * (x * reach.x) + across * (y * reach.y)))
						<< int(size) << int(angle) << ' ' << x << ' ' << y;
				}
			EXPECT_TRUE(door.rayCaster->IsHit({0, 1}));
		}
}
