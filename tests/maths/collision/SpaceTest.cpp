#include "maths/ZELPrimitives.h"
#include "maths/ZELSpiral.h"
#include "maths/collision/CullingFrustum.h"
#include "maths/collision/LinesAndBoxes.h"
#include "maths/collision/PlanesAndBoxes.h"
#include "maths/collision/ZELSpace.h"
#include "maths/random/RandomStates.h"

#include <cmath>
#include <gtest/gtest.h>

constexpr RandomGenerator DICE = RandomGenerator::Random_1;

static void ExpectNear(Vec3 a, Vec3 b, float tolerance = 1e-4f) {
	EXPECT_LT(Distance(a, b), tolerance) << a.x << ' ' << a.y << ' ' << a.z << " and " << b.x << ' ' << b.y << ' '
										 << b.z;
}

TEST(SpaceTest, SegmentsMeetABox) {
	struct Case {
		const char* name;
		Vec3 from, to;
		bool hits;
		Vec3 at;
	};
	const Case cases[] = {
		{"through", {-5, 0, 0}, {5, 0, 0}, true, {-1, 0, 0}}, {"too short", {-5, 0, 0}, {-3, 0, 0}, false, {}},
		{"from inside", {0, 0, 0}, {5, 0, 0}, false, {}},     {"inside", {0, 0, 0}, {0.5f, 0, 0}, true, {0, 0, -1}},
		{"beside", {-5, 2, 0}, {5, 2, 0}, false, {}},         {"along a face", {-5, 1, 0}, {5, 1, 0}, true, {-1, 1, 0}},
		{"a point", {3, 3, 3}, {3, 3, 3}, false, {}}};
	for (const Case& c : cases) {
		Vec3 hit;
		float distance;
		EXPECT_EQ(LinesAndBoxes::IsRayHitBoundingBox(c.from, c.to, {-1, -1, -1}, {1, 1, 1}, hit, distance), c.hits)
			<< c.name;
		ExpectNear(hit, c.at);
	}
}

TEST(SpaceTest, SegmentsMeetABoxWhereSamplesDo) {
	RecyclableRandomStates dice;
	const Vec3 min{-1, -2, -3}, max{2, 1, 1};
	int hits = 0;
	for (int i = 0; i < 500; i++) {
		const Vec3 from = dice.Vector3_11(DICE) * 6, to = dice.Vector3_11(DICE) * 6;
		const auto inside = [&](Vec3 p) { return Same(Min(Max(p, min), max), p); };
		if (inside(from)) continue;
		float first = -1, distance;
		for (int step = 0; step <= 2000 && first < 0; step++)
			if (const Vec3 p = Lerp(from, to, float(step) / 2000); inside(p)) first = Distance(from, p);
		Vec3 hit;
		const bool meets = LinesAndBoxes::IsRayHitBoundingBox(from, to, min, max, hit, distance);
		if (first >= 0) {
			ASSERT_TRUE(meets);
			EXPECT_NEAR(distance, first, 0.02f);
			hits++;
		}
	}
	EXPECT_GT(hits, 50);
}

TEST(SpaceTest, AnEyeSeesWhatLiesInItsPyramid) {
	RecyclableRandomStates dice;
	CullingFrustum eye;
	for (int i = 0; i < 2000; i++) {
		const Vec3 position = dice.Vector3_11(DICE) * 5, point = dice.Vector3_11(DICE) * 12;
		const Quat rotation = Euler(dice.Vector3_11(DICE) * 180);
		eye.Update(position, rotation, 60, 1, 10, 1.5f);
		const Vec3 seen = Inverse(rotation) * (point - position);
		const float top = seen.z * std::tan(30 * DEG_TO_RAD);
		const float margin = std::min({seen.z - 1, 10 - seen.z, top - std::abs(seen.y), top * 1.5f - std::abs(seen.x)});
		if (std::abs(margin) < 1e-3f) continue;
		ASSERT_EQ(eye.ContainsPoint(point), margin > 0);
	}

	using enum CullingFrustum::IntersectionType;
	eye.Update({}, Quat(), 90, 1, 10, 1);
	EXPECT_EQ(eye.GetSphereIntersection({0, 0, 5}, 1, 0), Contains);
	EXPECT_EQ(eye.GetSphereIntersection({0, 0, 0.5f}, 1, 0), Intersects);
	EXPECT_EQ(eye.GetSphereIntersection({0, 0, -0.5f}, 1, 0), Disjoint);
	EXPECT_EQ(eye.GetSphereIntersection({0, 0, -0.5f}, 1, 1), Intersects);
	EXPECT_EQ(eye.GetBoxIntersection({{0, 0, 10}, {1, 1, 1}}, 0), Intersects);
	EXPECT_EQ(eye.GetBoxIntersection({{0, 0, 20}, {1, 1, 1}}, 0), Disjoint);
}

TEST(SpaceTest, BoxesFallBehindTheViewerAsTheirCornersDo) {
	RecyclableRandomStates dice;
	OOBB_3D_Thin box(Vec3{-1, -2, -3});
	box.Update_SLOW({1, 2, 3});
	for (int i = 0; i < 500; i++) {
		const Vec3 viewer = dice.Vector3_11(DICE) * 5, direction = Normalized(dice.Vector3_11(DICE));
		const Quat turn = Euler(dice.Vector3_11(DICE) * 180);
		float nearest = -1000;
		for (int corner = 0; corner < 8; corner++)
			nearest = std::max(nearest, Dot(turn * box.getCornerByIndex(corner) - viewer, direction));
		if (std::abs(nearest) < 1e-3f) continue;
		const bool behind =
			PlanesAndBoxes::TestPlaneOOBB2(viewer, direction, {}, turn, box) == PlanesAndBoxes::PlaneResult::Behind;
		EXPECT_EQ(behind, nearest < 0);
		EXPECT_EQ(PlanesAndBoxes::TestPlaneOOBB(viewer, direction, {}, turn, box) ==
					  PlanesAndBoxes::PlaneResult::Behind,
				  behind);
	}
}

TEST(SpaceTest, TurnsToFaceTheTarget) {
	RecyclableRandomStates dice;
	const Vec3 fixed[] = {Vec3::Forward, -Vec3::Forward, Vec3::Up, -Vec3::Up, Vec3::Right, {0.001f, -9, 0}};
	for (int i = 0; i < 300; i++) {
		const Vec3 target = i < 6 ? fixed[i] : dice.Vector3_11(DICE) * 9;
		const Quat from = i < 6 ? Quat() : Euler(dice.Vector3_11(DICE) * 180);
		const Quat turned = from * Euler(ZELSpace::CalcEulersTowardsPoint({}, target, from));
		ExpectNear(turned * Vec3::Forward, Normalized(target), 3e-3f);
	}
	ExpectNear(ZELSpace::CalcEulersTowardsPoint({}, {-1, 0, 0}, Quat()), {0, -90, 0}, 1e-3f);
	const Quat turned = Euler({10, 20, 30});
	EXPECT_TRUE(Near(turned * Euler(ZELSpace::CalcEulersTowardsPoint({1, 1, 1}, {1, 1, 1}, turned)), Quat()));
}

TEST(SpaceTest, TrianglesAndPlanes) {
	EXPECT_NEAR(ZELSpace::TriangleArea({}, {3, 0, 0}, {0, 4, 0}), 6, 1e-4f);
	ExpectNear(ZELSpace::TriangleNormal({}, {3, 0, 0}, {0, 4, 0}), {0, 0, 1});
	for (float x = 0.1f; x < 1; x += 0.01f) // slivers
		EXPECT_TRUE(std::isfinite(ZELSpace::TriangleArea({}, {x, x * 0.3f, 0}, {1, 0.3f, 0})));
	Vec3 normal, right, up;
	ZELSpace::Calc3AxisVectorsFor3Points({}, {0, 1, 0}, {1, 0, 0}, normal, right, up);
	ExpectNear(normal, {0, 0, -1});
	ExpectNear(up, {0, -1, 0});
	ExpectNear(right, {-1, 0, 0});
	ExpectNear(ZELSpace::plane3Intersect({{1, 0, 0}, -1}, {{0, 1, 0}, -2}, {{0, 0, 1}, -3}), {1, 2, 3});
	EXPECT_TRUE(Near(ZELSpace::CalcViewPlaneSizeAtDistance(90, 2, 1), {4, 2}));
}

TEST(SpaceTest, TilesAndSpirals) {
	using namespace ZELPrimitives::Helpers;
	EXPECT_TRUE(Same(CalcTriangleGridPos({2, 3, 1}, 0.5f, {1, 0}), {1, 2.5f}));
	EXPECT_TRUE(Same(CalcTriangleGridPos({2, 3, 1}, 0.5f, {-1, 0}), {-1, 2.5f}));
	EXPECT_TRUE(Same(CalcHexagonPos({1, 2, 0.5f}, {0, -1}), {0.75f, -1}));

	const auto spiral = ZELSpiral::CreateSpiral(3, 4, 2);
	ASSERT_EQ(spiral.size(), 3u);
	ExpectNear(spiral[0], {1, -1, 0});
	ExpectNear(spiral[1], {0, 0, 1});
	ExpectNear(spiral[2], {-1, 1, 0});
}
