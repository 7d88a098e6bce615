#include "math/ExtensionsQuaternion.h"
#include "math/ExtensionsVectors.h"
#include "math/ZELMatrix.h"
#include "math/ZELVectors.h"
#include "math/random/RandomStates.h"
#include "support/ExpectNear.h"

#include <gtest/gtest.h>

TEST(VectorsTest, AnglesRoundTripOverTheFullCircle) {
	for (float angle = 0; angle < 360; angle += 7.5f) {
		const Vec2 direction = ZELVectors::AngleToVectorXY(angle);
		EXPECT_NEAR(ZELVectors::Angle_Up360CW(direction), angle, 0.03f);
		EXPECT_NEAR(ZELVectors::Angle4Vector2_360(direction), angle, 0.03f);
		const Vec3 ahead = ZELVectors::AngleToVectorXZ(angle);
		EXPECT_NEAR(ZELVectors::AngleBetween_360(Vec3::Forward, ahead), angle, 0.03f);
		ExpectNear(Euler({0, angle, 0}) * Vec3::Forward, ahead);
	}
	EXPECT_EQ(ZELVectors::Angle4Vector2_180({0, -1}), 180);
	EXPECT_EQ(ZELVectors::Angle4Vector2_180({-1, 0}), -90);
	EXPECT_NEAR(ZELVectors::AngleBetweenNormalsInDeg({1, 0}, {0, 1}), 90, 1e-4f);
}

TEST(VectorsTest, BasesAreOrthonormalForAnyDirection) {
	RecyclableRandomStates rng;
	for (int i = 0; i < 300; i++) {
		const Vec3 axes[] = {Vec3::Up, -Vec3::Up, Vec3::Right, -Vec3::Right, Vec3::Forward, -Vec3::Forward};
		const Vec3 forward = i < 6 ? axes[i] : Normalized(rng.Vector3_11(RandomGenerator::Random_1));
		Vec3 up, right;
		ZELVectors::Forward2RightAndUp3(forward, up, right);
		EXPECT_NEAR(Length(up), 1, 1e-5f);
		EXPECT_NEAR(Length(right), 1, 1e-5f);
		EXPECT_NEAR(Dot(up, right), 0, 1e-5f);
		EXPECT_NEAR(Dot(up, forward), 0, 1e-5f);
		EXPECT_NEAR(Dot(right, forward), 0, 1e-5f);
	}
}

TEST(VectorsTest, RotationsRoundTripThroughMatrices) {
	RecyclableRandomStates rng;
	for (int i = 0; i < 300; i++) { // 180 degrees about each axis and random rotations cover every branch
		const Vec3 angles = i < 3 ? Vec3{i == 0 ? 180.0f : 0, i == 1 ? 180.0f : 0, i == 2 ? 180.0f : 0}
								  : rng.Vector3_11(RandomGenerator::Random_1) * 180;
		const Quat turn = Euler(angles);
		const Mat4 matrix = Trs({1, 2, 3}, turn, Vec3::One);
		const Quat back = ExtensionsMatrix::ToQuaternion(matrix);
		EXPECT_NEAR(std::abs(Dot(back, turn)), 1, 1e-5f);

		double columns[9], quaternion[4];
		for (int n = 0; n < 9; n++) columns[n] = matrix(n % 3, n / 3);
		EXPECT_TRUE(ExtensionsMatrix::FastEquality3x4(ZELMatrix::matFromArray(columns), Trs({}, turn, Vec3::One)));
		ExtensionsMatrix::ToQuaternion3(columns, quaternion); // reads the columns as rows
		const Quat same{float(quaternion[0]), float(quaternion[1]), float(quaternion[2]), float(quaternion[3])};
		EXPECT_NEAR(std::abs(Dot(same, turn)), 1, 1e-3f);
	}
	Mat4 turned;
	turned(0, 1) = 1e-6f;
	EXPECT_FALSE(ExtensionsMatrix::FastEquality3x4(Mat4(), turned));
}

TEST(VectorsTest, RotationBetweenDirections) {
	ExpectNear(ZELMatrix::GetRotation(Vec3::Forward, -Vec3::Forward, Vec3::Up) * Vec3::Forward, -Vec3::Forward);
	const Vec3 ahead = Normalized(Vec3{3, 1, 2});
	for (const Vec3 up : {Vec3::Up, ahead}) ExpectNear(ZELMatrix::GetRotation(ahead, -ahead, up) * ahead, -ahead);
	ExpectNear(ZELMatrix::GetRotation(Vec3::Forward, Vec3::Right, Vec3::Up) * Vec3::Forward, Vec3::Right);
	const Vec2 turned = ZELMatrix::Rotate2D(ZELMatrix::Create2DMatrix_CW(90), {1, 0});
	EXPECT_TRUE(Near(turned, {0, -1}));

	const Quat a = Euler({10, 20, 30}), b = Euler({-40, 50, 60});
	EXPECT_TRUE(Near(a * ExtensionsQuaternion::RotationToOther(a, b), b));
	EXPECT_TRUE(Near(ExtensionsQuaternion::RotateByDeltaTime(a, Quat(), 3), a));
	EXPECT_TRUE(ExtensionsQuaternion::IsInvalid({0, 0, 0, 0}));
	EXPECT_FALSE(ExtensionsQuaternion::IsInvalid(Quat()));
}

TEST(VectorsTest, PowerFallsOffWithDistance) {
	EXPECT_EQ(ZELVectors::DistancePowerFalloff({}, {}, 7, 3), 7);
	EXPECT_EQ(ZELVectors::DistancePowerFalloff({}, {4, 0, 0}), 0);
	EXPECT_EQ(ZELVectors::DistancePowerFalloff({}, {400, 0, 0}), 0);
	EXPECT_NEAR(ZELVectors::DistancePowerFalloff({}, {2, 0, 0}), 5 * (1 - Pow(0.5f, 1.25f)), 1e-5f);
}
