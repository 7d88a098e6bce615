#include "math/QuaternionD.h"
#include "support/ExpectNear.h"

#include <gtest/gtest.h>

#include <cmath>

namespace {
constexpr double PI = 3.14159265358979323846;

// The reference: the same rotation by plain trigonometry, one axis at a time.
Vec3 TurnByHand(Vec3 degrees, Vec3 v) {
	const auto turn = [](float angle, float& a, float& b) {
		const double c = std::cos(angle * PI / 180), s = std::sin(angle * PI / 180), oldA = a;
		a = float(c * a - s * b);
		b = float(s * oldA + c * b);
	};
	turn(degrees.z, v.x, v.y);
	turn(degrees.x, v.y, v.z);
	turn(degrees.y, v.z, v.x);
	return v;
}
} // namespace

TEST(QuaternionDTest, EulerMatchesThreeAxisRotations) {
	for (const Vec3 angles : {Vec3{0, 0, 0}, {90, 0, 0}, {0, 90, 0}, {0, 0, 90}, {20, -130, 75}, {89.9f, 10, -10}})
		for (const Vec3 v : {Vec3{1, 0, 0}, {0, 1, 0}, {1, 2, 3}}) {
			const QuaternionD q = QuaternionD::Euler(angles);
			ExpectNear(q * v, TurnByHand(angles, v), 1e-5f);
			ExpectNear(QuaternionD::Euler(q.eulerAngles()) * v, q * v, 1e-4f);
			ExpectNear(
				QuaternionD::CreateFromYawPitchRoll(angles.y * PI / 180, angles.x * PI / 180, angles.z * PI / 180) * v,
				q * v, 1e-5f);
		}
}

TEST(QuaternionDTest, TheRightFactorAppliesFirst) {
	const QuaternionD a = QuaternionD::Euler(30, 40, 50), b = QuaternionD::Euler(-10, 100, 5);
	const Vec3 v{1, 2, 3};
	ExpectNear((a * b) * v, a * (b * v), 1e-5f);
	EXPECT_EQ(QuaternionD::Concatenate(a, b), b * a);
	EXPECT_EQ(a / b, a * QuaternionD::Inverse(b));
	EXPECT_EQ(QuaternionD::Inverse({0, 0, 0, 2}), QuaternionD(0, 0, 0, 0.5));
}

TEST(QuaternionDTest, BlendsAlongTheShorterArc) {
	const QuaternionD a = QuaternionD::Euler(0, 10, 0), b = QuaternionD::Euler(0, 50, 0);
	for (const QuaternionD& end : {b, -b}) {
		ExpectNear(QuaternionD::Slerp(a, end, 0.25).eulerAngles(), {0, 20, 0}, 1e-3f);
		ExpectNear(QuaternionD::Slerp(a, end, 1.5).eulerAngles(), {0, 50, 0}, 1e-3f);
		ExpectNear(QuaternionD::SlerpUnclamped(a, end, 1.5).eulerAngles(), {0, 70, 0}, 1e-3f);
		EXPECT_NEAR(QuaternionD::Lerp(a, end, 0.3).Length(), 1, 1e-12);
	}
	EXPECT_EQ(QuaternionD::Slerp(a, a, 0.5), a);
}

TEST(QuaternionDTest, IsValidRejectsBadValues) {
	EXPECT_TRUE(QuaternionD::identity.IsValid());
	EXPECT_TRUE(QuaternionD(10, 0, 0, 0).IsValid());
	EXPECT_FALSE(QuaternionD(0, 0, 0, 0).IsValid());
	EXPECT_FALSE(QuaternionD(10.000001, 0, 0, 0).IsValid());
	EXPECT_FALSE(QuaternionD(0, 0, 0, NAN).IsValid());
	EXPECT_FALSE(QuaternionD(0, -INFINITY, 0, 1).IsValid());
	EXPECT_EQ(QuaternionD().ToString(), "{X:0.0000 Y:0.0000 Z:0.0000 W:1.0000}");
}
