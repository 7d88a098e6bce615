#include "extras/math/Paths.h"

#include "math/collision/PointsAndLines.h"
#include "support/TestApp.h"

#include <gtest/gtest.h>

#include <numbers>

static Paths::Path Rounded(const std::vector<Vec2>& points, float minFraction, float maxFraction) {
	Paths::Path path{.tempCorners2 = Paths::CreatePathCorneringParameters(points, minFraction, maxFraction)};
	path.BuildPathLayout();
	return path;
}

TEST(PathsTest, ASquareBecomesFourStraightsAndFourQuarterCircles) {
	TestApp app;
	const Paths::Path path = Rounded({{0, 0}, {10, 0}, {10, 10}, {0, 10}}, 0.2f, 0.2f);
	const Paths::Corner& corner = path.tempCorners2[1];
	EXPECT_TRUE(Near(corner.incomingPoint, {8, 0}) && Near(corner.outgoingPoint, {10, 2}));
	EXPECT_TRUE(Near(corner.circleCenterPoint, {8, 2}));
	EXPECT_FLOAT_EQ(corner.curveAngle, 90);

	ASSERT_EQ(path.fullPath.size(), 8u);
	EXPECT_TRUE(Near(path.fullPath[0]->incomingPoint, {0, 8}));
	EXPECT_NEAR(path.pathTotalLength, 4 * 6 + 4 * std::numbers::pi, 1e-4);
	for (const float outside : {-1.0f, path.pathTotalLength}) {
		float fraction = 0;
		EXPECT_EQ(path.FindStartSegment(outside, fraction), path.fullPath.back().get());
		EXPECT_EQ(fraction, 1);
	}
}

TEST(PathsTest, EqualDistancesAreEqualStepsThroughLeftRightAndStraightCorners) {
	TestApp app;
	const Paths::Path path = Rounded({{0, 0}, {5, 0}, {10, 0}, {10, 4}, {4, 5}, {6, 10}, {0, 10}}, 0.2f, 0.45f);
	EXPECT_EQ(path.tempCorners2[1].length, 0);
	const auto sample = [&](float distance, Vec2& right) {
		float fraction = 0;
		const Paths::Segment* segment = path.FindStartSegment(distance, fraction);
		return segment->GetLerpPos(fraction, right);
	};
	constexpr float STEP = 0.02f;
	for (float distance = 0; distance + STEP < path.pathTotalLength; distance += STEP) {
		Vec2 right;
		const Vec2 from = sample(distance, right), step = sample(distance + STEP, right) - from;
		ASSERT_NEAR(Length(step), STEP, 0.001f) << distance;
		ASSERT_GT(Dot(Right(Normalized(step)), right), 0.99f) << distance;
	}
}

TEST(PathsTest, TwoCornersMakeNoPath) {
	TestApp app;
	float fraction = 0;
	EXPECT_EQ(Rounded({{0, 0}, {1, 0}}, 0.2f, 0.2f).FindStartSegment(0, fraction), nullptr);
}
