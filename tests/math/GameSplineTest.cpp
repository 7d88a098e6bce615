#include "math/GameSpline.h"
#include "math/random/RandomStates.h"
#include "support/ExpectNear.h"

#include <cmath>
#include <gtest/gtest.h>

static const Vec3 CORNER[] = {{0, 0, -10}, {0, 0, 0}, {0, 0, 10}, {5, 0, 18}, {14, 0, 22}};

TEST(SplineTest, LengthAndTangents) {
	Spline spline;
	spline.Resize(5);
	for (int i = 0; i < 5; i++) spline.SetKey(i, CORNER[i]);
	EXPECT_NEAR(spline.TotalLength(), 10.0423f + 9.5634f, 1e-3f);
	ExpectNear(spline.Evaluate(0.75f), {1.9375f, 0, 14.375f});
	ExpectNear(spline.Tangent(0.75f), {0.52768f, 0, 0.84944f});
	EXPECT_NEAR(spline.LerpDelta4Speed(1, 0.75f), 0.050224f, 1e-5f);
	ExpectNear(spline.Evaluate(-3), CORNER[1]);
	ExpectNear(spline.Evaluate(7), CORNER[3]);
	ExpectNear(spline.Evaluate(NAN), CORNER[1]);

	int steps = 0;
	for (float at = 0; at < 1; at += spline.LerpDelta4Speed(0.1f, at)) steps++;
	EXPECT_NEAR(steps, spline.TotalLength() / 0.1f, 2);
}

TEST(SplineTest, CoincidentKeysTerminate) {
	Spline spline;
	const Vec3 here{3, 4, 5};
	spline.SetKeyArray(std::vector<Vec3>{here, here, here, here});
	EXPECT_EQ(spline.TotalLength(), 0);
	EXPECT_EQ(spline.LerpDelta4Speed(2, 0.5f), 1);
	EXPECT_EQ(spline.LerpDelta4Speed(-2, 0.5f), -1);
	ExpectNear(spline.Evaluate(0.5f), here);

	const float tiny = 1e-7f;
	spline.SetKeyArray(std::vector<Vec3>{{}, {tiny, 0, 0}, {2 * tiny, 0, 0}, {3 * tiny, 0, 0}});
	EXPECT_NEAR(spline.TotalLength(), tiny, tiny * 0.01f);
	spline.SetKeyArray(std::vector<Vec3>{{}, {}, {0, 0, 1}, {0, 0, 1}}); // zero speed at both ends
	EXPECT_NEAR(spline.TotalLength(), 1, 1e-3f);
	for (float at : {0.0f, 0.5f, 1.0f}) EXPECT_GT(spline.LerpDelta4Speed(0.1f, at), 0.01f);
}

// A curved, rolling path with an arbitrary start pose.
static GameSpline RandomPiece(RecyclableRandomStates& rng) {
	const RandomGenerator turns = RandomGenerator::Turns_1st;
	const Quat turn = Euler(rng.Vector3_11(turns) * 12);
	std::vector<Vec3> pos{rng.Vector3_11(turns) * 100};
	std::vector<Quat> rot{Euler(rng.Vector3_11(turns) * 180)};
	for (int i = 0; i < 7; i++) {
		pos.push_back(pos.back() + rot.back() * Vec3{0, 0, 5});
		rot.push_back(rot.back() * turn);
	}
	GameSpline piece;
	piece.NewDualSpline(pos, rot);
	return piece;
}

TEST(GameSplineTest, PiecesJoinWithoutAKink) {
	RecyclableRandomStates rng;
	GameSpline before = RandomPiece(rng);
	for (int i = 0; i < 200; i++) {
		GameSpline next = RandomPiece(rng);
		GameSplinePoint end, start;
		before.Evaluate(1, end);
		const float length = next.TotalLength();
		next.AlignPath(end.pos, end.rot());
		next.Evaluate(0, start);
		ExpectNear(start.pos, end.pos, 2e-4f);
		ExpectNear(start.forward, end.forward);
		ExpectNear(start.rot() * Vec3::Up, end.rot() * Vec3::Up);
		EXPECT_EQ(next.TotalLength(), length);

		next.Translate(-start.pos); // as the tunnel does, to stay near the origin
		before = next;
	}
}

TEST(GameSplineTest, RollsWithoutFlipping) {
	RecyclableRandomStates rng;
	for (int i = 0; i < 50; i++) {
		const GameSpline piece = RandomPiece(rng);
		GameSplinePoint last, point;
		piece.Evaluate(0, last);
		for (float at = 0; at <= 1; at += 0.01f) {
			piece.Evaluate(at, point);
			ASSERT_LT(AngleBetween(last.rot(), point.rot()), 2) << at;
			ExpectNear(point.rot() * Vec3::Forward, point.forward);
			ExpectNear(point.rotinv * point.forward, Vec3::Forward);
			ExpectNear(point.rot() * Vec3::Right, Normalized(point.right));
			last = point;
		}
	}
}
