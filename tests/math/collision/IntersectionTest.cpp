#include "math/collision/CullingFrustum.h"
#include "math/collision/LinesAndBoxes.h"
#include "math/collision/PlanesAndBoxes.h"
#include "math/collision/ZELSpace.h"
#include "math/random/RandomStates.h"
#include "support/ExpectNear.h"

#include <algorithm>
#include <cmath>
#include <gtest/gtest.h>

constexpr RandomGenerator STREAM = RandomGenerator::Random_1;

TEST(IntersectionTest, SegmentAgainstBox) {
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

TEST(IntersectionTest, SegmentAgainstBoxAgreesWithSampling) {
	RecyclableRandomStates rng;
	const Vec3 min{-1, -2, -3}, max{2, 1, 1};
	int hits = 0;
	for (int i = 0; i < 500; i++) {
		const Vec3 from = rng.Vector3_11(STREAM) * 6, to = rng.Vector3_11(STREAM) * 6;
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

TEST(IntersectionTest, FrustumContainment) {
	RecyclableRandomStates rng;
	CullingFrustum frustum;
	for (int i = 0; i < 2000; i++) {
		const Vec3 position = rng.Vector3_11(STREAM) * 5;
		const Vec3 point = rng.Vector3_11(STREAM) * 12;
		const Quat rotation = Euler(rng.Vector3_11(STREAM) * 180);
		frustum.Update(position, rotation, 60, 1, 10, 1.5f);
		const Vec3 seen = Inverse(rotation) * (point - position);
		const float top = seen.z * std::tan(30 * DEG_TO_RAD);
		const float margin = std::min({seen.z - 1, 10 - seen.z, top - std::abs(seen.y), top * 1.5f - std::abs(seen.x)});
		if (std::abs(margin) < 1e-3f) continue;
		ASSERT_EQ(frustum.ContainsPoint(point), margin > 0);
	}

	using enum CullingFrustum::IntersectionType;
	frustum.Update({}, Quat(), 90, 1, 10, 1);
	EXPECT_EQ(frustum.GetSphereIntersection({0, 0, 5}, 1, 0), Contains);
	EXPECT_EQ(frustum.GetSphereIntersection({0, 0, 0.5f}, 1, 0), Intersects);
	EXPECT_EQ(frustum.GetSphereIntersection({0, 0, -0.5f}, 1, 0), Disjoint);
	EXPECT_EQ(frustum.GetSphereIntersection({0, 0, -0.5f}, 1, 1), Intersects);
	EXPECT_EQ(frustum.GetBoxIntersection({{0, 0, 10}, {1, 1, 1}}, 0), Intersects);
	EXPECT_EQ(frustum.GetBoxIntersection({{0, 0, 20}, {1, 1, 1}}, 0), Disjoint);
}

TEST(IntersectionTest, ABoxIsBehindWhenAllItsCornersAre) {
	RecyclableRandomStates rng;
	OOBB_3D_Thin box(Vec3{-1, -2, -3});
	box.Update_SLOW({1, 2, 3});
	for (int i = 0; i < 500; i++) {
		const Vec3 viewer = rng.Vector3_11(STREAM) * 5;
		const Vec3 direction = Normalized(rng.Vector3_11(STREAM));
		const Quat turn = Euler(rng.Vector3_11(STREAM) * 180);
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

TEST(ZELSpaceTest, EulerAnglesFaceTheTarget) {
	RecyclableRandomStates rng;
	const Vec3 fixed[] = {Vec3::Forward, -Vec3::Forward, Vec3::Up, -Vec3::Up, Vec3::Right, {0.001f, -9, 0}};
	for (int i = 0; i < 300; i++) {
		const Vec3 target = i < 6 ? fixed[i] : rng.Vector3_11(STREAM) * 9;
		const Quat from = i < 6 ? Quat() : Euler(rng.Vector3_11(STREAM) * 180);
		const Quat turned = from * Euler(ZELSpace::CalcEulersTowardsPoint({}, target, from));
		ExpectNear(turned * Vec3::Forward, Normalized(target), 3e-3f);
	}
	ExpectNear(ZELSpace::CalcEulersTowardsPoint({}, {-1, 0, 0}, Quat()), {0, -90, 0}, 1e-3f);
	const Quat turned = Euler({10, 20, 30});
	EXPECT_TRUE(Near(turned * Euler(ZELSpace::CalcEulersTowardsPoint({1, 1, 1}, {1, 1, 1}, turned)), Quat()));
}

TEST(ZELSpaceTest, TrianglesAndPlanes) {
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
