#include "maths/GameSpline.h"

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

void GameSpline::Translate(Vec3 offsetAll) {
	splineCenter.OrientKeys_Pos(offsetAll);
	splineRight.OrientKeys_Pos(offsetAll);
}

void GameSpline::RotatePathAsIs(Quat rot) {
	splineCenter.OrientKeys_RotPos({}, rot);
	splineRight.OrientKeys_RotPos({}, rot);
}
