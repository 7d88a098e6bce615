#include "extras/math/Triangles3D.h"

#include <cmath>
#include <gtest/gtest.h>

TEST(Triangles3DTest, RayHitsAndSlivers) {
	const Vec3 triangle[] = {{0, 0, 5}, {0, 2, 5}, {2, 0, 5}};
	Vec3 hit;
	Vec2 coords;
	EXPECT_TRUE(Stuff::IntersectRayQuad({0.5f, 0.5f, 0}, Vec3::Forward, triangle, hit, coords));
	EXPECT_LT(Distance(hit, {0.5f, 0.5f, 5}), 1e-4f);
	EXPECT_FALSE(Stuff::IntersectRayQuad({0.5f, 0.5f, 0}, Vec3::Right, triangle, hit, coords));
	EXPECT_TRUE(Stuff::IsThin({}, {1, 0, 0}, {2, 0.01f, 0}));
}
