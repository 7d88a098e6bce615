// Walls have the requested size, tile in the level grids, and doors have a passable hole.
#include <cmath>
#include <gtest/gtest.h>

#include "math/ZELPrimitives.h"
#include "math/collision/PointsAndLines.h"
#include "shapes/MeshChecks.h"
#include "support/TestApp.h"
#include "visuals/catalog/MeshCatalog.h"
#include "visuals/catalog/MeshPool.h"
#include "visuals/catalog/WallSetups.h"

static const ShapeCreationInfo& Make(const char* name, const MeshSettings& settings) {
	MeshSetups_Walls::Warmup();
	const ShapeCreationInfo* built = MeshPool::getOrCreateFromStore(name, settings);
	EXPECT_TRUE(built) << name;
	EXPECT_EQ(built->resultMeshes.size(), 1u) << "the mesh shown and the one hit-tested must be the same";
	return *built;
}

static const ShapeCreationInfo& Make(const char* name, Vec2 dim) { return Make(name, MeshSettings::emptyDim(dim)); }

static FastMeshData MeshOf(const ShapeCreationInfo& info) { return MeshOf(*info.resultMeshes[0]); }

// The smallest gap between two beveled plates; negative if they overlap. The second may be upside down.
static float GapBetween(const ShapeCreationInfo& a, const ShapeCreationInfo& b, Vec2 offset, bool isFlipped) {
	constexpr float BEVELS = 0.2f;
	const std::vector<Vec2>& first = a.stripListOfStripsOfPoints[0][0];
	std::vector<Vec2> moved = b.stripListOfStripsOfPoints[0][0];
	for (Vec2& p : moved) p = offset + (isFlipped ? -p : p);
	const std::vector<Vec2>& second = moved;
	float nearest = 1000;
	for (const auto& [corners, sides] : {std::pair(&first, &second), std::pair(&second, &first)})
		for (Vec2 p : *corners)
			for (size_t i = 0; i < sides->size(); i++)
				nearest = std::min(
					nearest, PointsAndLines::PointDistance2Line_2D(p, (*sides)[i], (*sides)[(i + 1) % sides->size()]));
	for (Vec2 p : second)
		if (EdgeStripInfo(first).IsInside(p)) return -1;
	return nearest - BEVELS;
}

TEST(WallSetupsTest, SquaresHaveTheRequestedSizePlusTheBevel) {
	TestApp app;
	for (Vec2 dim : {Vec2{2, 4}, Vec2{9.2f, 1}, Vec2{}}) {
		const ShapeCreationInfo& wall = Make("wall_square", dim);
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

// Neighboring tiles never overlap and leave only a narrow gap.
TEST(WallSetupsTest, TilesFitTheGrids) {
	TestApp app;
	for (Vec2 dim : {Vec2{2.77f, 2.13f}, Vec2{2, 2}}) {
		const ShapeCreationInfo& wall = Make("wall_hexagon", dim);
		const Vec3 tile = ZELPrimitives::Helpers::CalcHexagonSize(wall.stripListOfStripsOfPoints[0], 0.1f,
																  wall.origFullOOOBB.RawSize());
		for (Int2 grid : {Int2{0, 1}, Int2{-1, 1}, Int2{0, 2}}) {
			const Vec2 offset = ZELPrimitives::Helpers::CalcHexagonPos(tile, grid);
			const float gap = GapBetween(wall, wall, offset, false);
			EXPECT_GT(gap, -0.01f) << grid.x << ' ' << grid.y;
			EXPECT_LT(gap, 0.3f) << grid.x << " " << grid.y;
		}
	}
	const ShapeCreationInfo& door = Make("wall_triangle_hole", Vec2{6, 6});
	const Vec2 next = ZELPrimitives::Helpers::CalcTriangleGridPos(door.origFullOOOBB.RawSize(), 0.2f, {1, 0});
	const float gap = GapBetween(door, door, next, true);
	EXPECT_NEAR(gap, 0, 0.02f);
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

			// The hole is centered one bevel width outside the right edge, half way up.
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

TEST(WallSetupsTest, EffectsCutTheWall) {
	struct Case {
		const char* name;
		int effectIndex;
		size_t pieces;
	};
	const Case cases[] = {{"wall_hexagon", 0, 1}, {"wall_hexagon", 1, 2}, {"wall_hexagon", 2, 2},
						  {"wall_circle", 0, 1},  {"wall_circle", 1, 2},  {"wall_circle", 2, 1}};
	for (const Case& c : cases) {
		SCOPED_TRACE(testing::Message() << c.name << ' ' << c.effectIndex);
		TestApp app; // a fresh cache: its key ignores the effect
		MeshSettings settings = MeshSettings::emptyDim(Vec2{4, 4});
		settings.effectIndex = c.effectIndex;
		const ShapeCreationInfo& wall = Make(c.name, settings);
		EXPECT_EQ(wall.stripListOfStripsOfPoints[0].size(), c.pieces);
		EXPECT_EQ(OpenEdges(MeshOf(wall)), 0);
		int openSamples = 0;
		for (float x = -2; x < 2; x += 0.05f) openSamples += !wall.rayCaster->IsHit({x, 2.8f});
		EXPECT_EQ(openSamples > 0, c.effectIndex != 0);
	}
}

// The ship rests exactly on a centered wall's axes, where the edges between its triangles often lie.
TEST(WallSetupsTest, NoCracksBetweenTriangles) {
	TestApp app;
	for (const char* name : {"wall_square", "wall_hexagon"}) {
		const ShapeCreationInfo& wall = Make(name, Vec2{4, 4});
		for (float t = -2.5f; t <= 2.5f; t += 0.125f)
			for (const Vec2 p : {Vec2{t, 0}, Vec2{0, t}, Vec2{t, t}, Vec2{t, -t}})
				EXPECT_TRUE(wall.rayCaster->IsHit(p)) << name << ' ' << p.x << ' ' << p.y;
	}
}
