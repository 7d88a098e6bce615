#pragma once

#include "math/Spline.h"

// The position and orientation of a point on the tunnel's path.
struct GameSplinePoint {
	Vec3 pos;
	Quat rotinv; // the inverse of rot()

	Quat rot() const { return rot_; }
	void SetRot(Quat rot) { set(rot, rot * Vec3::Forward, rot * Vec3::Right, rot * Vec3::Up); }
	void set(Quat q, Vec3 f, Vec3 r, Vec3 u) {
		rot_ = q;
		rotinv = Inverse(q);
		forward = f;
		right = r;
		up = u;
	}

	Vec3 forward{0, 0, 1}, right{1, 0, 0}, up{0, 1, 0};

private:
	Quat rot_;
};

// The path of one tunnel bit: a center spline, and a second spline one meter to its right that encodes the roll.
class GameSpline {
public:
	// Needs at least four keys. The path runs from the second key to the second last.
	void NewDualSpline(std::span<const Vec3> pos, std::span<const Quat> rot);

	void Clear() { NewDualSpline({}, {}); }
	bool IsEmpty() const { return splineCenter.KeyPoints().empty(); }
	float TotalLength() const { return splineCenter.TotalLength(); }
	void Evaluate(float lerp, GameSplinePoint& pout) const;
	float LerpDelta4Speed(float speed, float lerpNow) const { return splineCenter.LerpDelta4Speed(speed, lerpNow); }

	// Transforms the whole path so that it starts at `pos` with the rotation `rot`.
	void AlignPath(Vec3 pos, Quat rot);
	// For a path that starts where `before` ends: blends from that path's roll rate to its own, so that the rims have
	// no kink at the join. Both end orientations are unchanged.
	void ContinueRoll(const GameSpline& before);
	void Translate(Vec3 offsetAll);
	void RotatePathAsIs(Quat rot);

private:
	float RollPerMeter(size_t key) const; // in radians

	Spline splineCenter, splineRight;
};
