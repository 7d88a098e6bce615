#include "math/GameSpline.h"

#include <algorithm>

void GameSpline::NewDualSpline(std::span<const Vec3> pos, std::span<const Quat> rot) {
	const int count = int(pos.size());
	splineCenter.SetKeyArray(pos);
	splineRight.Resize(count);
	for (int i = 0; i < count; i++) splineRight.SetKey(i, pos[i] + rot[i] * Vec3::Right);
}

void GameSpline::Evaluate(float lerp, GameSplinePoint& pout) const {
	const Vec3 forward = splineCenter.Tangent(lerp);
	pout.pos = splineCenter.Evaluate(lerp);
	const Vec3 aside = Normalized(splineRight.Evaluate(lerp) - pout.pos);
	const Vec3 up = Cross(forward, aside);
	pout.set(LookRotation(forward, up), forward, Cross(up, forward), up);
}

void GameSpline::AlignPath(Vec3 pos, Quat rot) {
	GameSplinePoint start;
	Evaluate(0, start);
	for (Spline* spline : {&splineCenter, &splineRight}) {
		spline->OrientKeys_PosRot(-start.pos, start.rotinv);
		spline->OrientKeys_RotPos(pos, rot);
	}
}

float GameSpline::RollPerMeter(size_t key) const {
	const std::span<const Vec3> center = splineCenter.KeyPoints(), right = splineRight.KeyPoints();
	const Vec3 tangent = center[key + 1] - center[key - 1];
	const Vec3 turned = right[key + 1] - right[key - 1] - tangent;
	const float squared = SquaredLength(tangent);
	return squared == 0 ? 0 : Dot(Cross(right[key] - center[key], turned), tangent) / squared;
}

void GameSpline::ContinueRoll(const GameSpline& before) {
	const std::span<const Vec3> center = splineCenter.KeyPoints(), right = splineRight.KeyPoints();
	const size_t last = center.size() - 1;
	const float difference = before.RollPerMeter(before.splineCenter.KeyPoints().size() - 2) - RollPerMeter(1);
	const float degrees = difference * TotalLength() * RAD_TO_DEG;
	const float step = 1 / float(last - 2);
	const auto ahead = [degrees](float lerp) { return degrees * lerp * (1 - lerp) * (1 - lerp); };
	for (size_t key = 0; key <= last; key++) {
		// The outer keys set the slope at the ends: the previous roll rate, and this path's own.
		const float angle = key == 0      ? ahead(step) - 2 * step * degrees
							: key == last ? ahead(1 - step)
										  : ahead(float(key - 1) * step);
		const Vec3 tangent = center[std::min(key + 1, last)] - center[key == 0 ? 0 : key - 1];
		splineRight.SetKey(int(key), center[key] + AngleAxis(angle, tangent) * (right[key] - center[key]));
	}
}

void GameSpline::Translate(Vec3 offsetAll) {
	splineCenter.OrientKeys_Pos(offsetAll);
	splineRight.OrientKeys_Pos(offsetAll);
}

void GameSpline::RotatePathAsIs(Quat rot) {
	splineCenter.OrientKeys_RotPos({}, rot);
	splineRight.OrientKeys_RotPos({}, rot);
}
