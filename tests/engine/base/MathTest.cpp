#include "engine/base/Math.h"

#include <glm/gtc/quaternion.hpp>
#include <gtest/gtest.h>
#include <limits>
#include <random>

static std::mt19937 generator{7};
static float Draw(float from, float to) { return std::uniform_real_distribution<float>(from, to)(generator); }
static Quat DrawRotation() { return Normalized(Quat{Draw(-1, 1), Draw(-1, 1), Draw(-1, 1), Draw(-1, 1)}); }

static void ExpectNear(Vec3 a, Vec3 b, float tolerance = 2e-5f) {
	EXPECT_LT(Distance(a, b), tolerance) << a.x << ' ' << a.y << ' ' << a.z << " and " << b.x << ' ' << b.y << ' '
										 << b.z;
}

TEST(MathTest, ToIntTruncatesWrapsAndMapsNaNToZero) {
	const std::pair<double, int> cases[] = {{2.9, 2},
											{-2.9, -2},
											{4294967297.0, 1},
											{2147483648.0, INT32_MIN},
											{1e300, 0},
											{std::numeric_limits<double>::quiet_NaN(), 0},
											{std::numeric_limits<double>::infinity(), 0}};
	for (const auto& [from, to] : cases) EXPECT_EQ(ToInt(from), to) << from;
}

TEST(MathTest, RotationsAreLeftHanded) {
	ExpectNear(Euler({90, 0, 0}) * Vec3::Forward, {0, -1, 0});
	ExpectNear(Euler({90, 0, 0}) * Vec3::Up, {0, 0, 1});
	ExpectNear(Euler({0, 30, 0}) * Vec3::Forward, {0.5f, 0, 0.8660254f});
	ExpectNear(Euler({0, 0, 90}) * Vec3::Right, {0, 1, 0});
	ExpectNear(Euler({20, 30, 40}) * Vec3::Up,
			   Euler({0, 30, 0}) * (Euler({20, 0, 0}) * (Euler({0, 0, 40}) * Vec3::Up)));
}

TEST(MathTest, AgreesWithGlm) {
	for (int i = 0; i < 200; i++) {
		const Quat a = DrawRotation(), b = DrawRotation();
		const glm::quat ga(a.w, a.x, a.y, a.z), gb(b.w, b.x, b.y, b.z);
		const Vec3 v{Draw(-5, 5), Draw(-5, 5), Draw(-5, 5)};
		const glm::vec3 turned = (ga * gb) * glm::vec3(v.x, v.y, v.z);
		ExpectNear((a * b) * v, {turned.x, turned.y, turned.z}, 1e-4f);

		const Vec3 position{Draw(-9, 9), 2, 3};
		const Vec3 scale{1.5f, Draw(0.5f, 2), 0.7f};
		const Mat4 m = Trs(position, a, scale);
		ExpectNear(TransformPoint(Inverse(m), TransformPoint(m, v)), v, 1e-4f);
		ExpectNear(TransformPoint(Trs({}, a, Vec3::One), v), a * v, 1e-4f);
	}
}

TEST(MathTest, EulerAnglesRoundTrip) {
	for (int i = 0; i < 500; i++) {
		const Quat q = Euler({i % 5 == 0 ? 90.0f : Draw(-89, 89), Draw(-180, 180), Draw(-180, 180)});
		const Vec3 angles = ToEuler({q.x * 3, q.y * 3, q.z * 3, q.w * 3});
		EXPECT_LT(AngleBetween(Euler(angles), q), 0.2f);
		for (float angle : {angles.x, angles.y, angles.z}) EXPECT_TRUE(angle >= -0.0058f && angle <= 360);
	}
}

TEST(MathTest, LookRotationAndFromToHandleDegenerateInput) {
	const Vec3 directions[] = {{}, Vec3::Up, -Vec3::Up, Vec3::Forward, -Vec3::Forward, {1e-9f, 0, 0}, {3, 4, 5}};
	for (Vec3 a : directions)
		for (Vec3 b : directions) {
			const Quat look = LookRotation(a, b), turn = FromTo(a, b);
			EXPECT_NEAR(Dot(look, look), 1, 1e-4f);
			EXPECT_NEAR(Dot(turn, turn), 1, 1e-4f);
			if (Length(a) < 0.1f) continue;
			ExpectNear(look * Vec3::Forward, Normalized(a), 1e-3f);
			if (Length(b) > 0.1f) ExpectNear(turn * Normalized(a), Normalized(b), 1e-3f);
		}
	EXPECT_NEAR(AngleBetween(RotateTowards(Quat(), Euler({0, 90, 0}), 30), Euler({0, 30, 0})), 0, 0.1f);
	EXPECT_NEAR(AngleBetween(RotateTowards(Quat(), Euler({0, 20, 0}), 30), Euler({0, 20, 0})), 0, 0.1f);
}
