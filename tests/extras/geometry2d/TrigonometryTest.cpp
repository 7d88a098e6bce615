#include "extras/geometry2d/Angles2D.h"
#include "extras/math/Triangles3D.h"

#include <gtest/gtest.h>

TEST(TrigonometryTest, AnglesAreasAndNearestPoints) {
	using namespace Trigonometry;
	EXPECT_NEAR(AngleOfVectors({1, 0}, {0, 1}), 90, 1e-3f);
	EXPECT_NEAR(Angle360Vector({-1, 0}), 270, 1e-3f);
	const Vec3 square[] = {{0, 0, 5}, {2, 0, 5}, {2, 2, 5}, {0, 2, 5}};
	EXPECT_NEAR(Area3DPolygon(square, {0, 0, 1}), 4, 1e-4f);
	const Vec3 farAway[] = {{5000, 5000, 0}, {5000.5f, 5000, 0}, {5000.5f, 5000.5f, 0}, {5000, 5000.5f, 0}};
	EXPECT_EQ(Area3DPolygon(farAway, {0, 0, 1}), 0.25f);
	const Vec3 a{0, 0, 0}, b{4, 0, 0}, c{0, 4, 0};
	const std::pair<Vec3, Vec3> cases[] = {{{-1, -1, 2}, a},        {{6, -1, 0}, b},         {{-1, 6, 0}, c},
										   {{2, -3, 1}, {2, 0, 0}}, {{-3, 2, 1}, {0, 2, 0}}, {{4, 4, 1}, {2, 2, 0}},
										   {{1, 1, 7}, {1, 1, 0}}};
	for (const auto& [point, nearest] : cases)
		EXPECT_TRUE(Near(ClosestPtPointTriangle(point, a, b, c), nearest)) << point.x << ", " << point.y;
	const Vec3 onStrip{75, 22.53f, 15};
	EXPECT_LT(Distance(ClosestPtPointTriangle(onStrip, {}, {100, 30, 20}, {100, 30.1f, 20}), onStrip), 1e-3f);
}
