#pragma once

#include "maths/Spline.h"

// A place on the tunnel's path: where it is and how the tunnel lies there.
struct GameSplinePoint {
	Vec3 pos;
	Quat rotinv; // turns back what rot() turns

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

// The path of one bit of the tunnel: a curve through its middle, and one that runs one metre to the right of it and so
// tells how the path rolls.
class GameSpline {
public:
	// From as many positions as rotations, at least four; the path runs from the second to the last but one.
	void NewDualSpline(std::span<const Vec3> pos, std::span<const Quat> rot);

	void Clear() { NewDualSpline({}, {}); }
	bool IsEmpty() const { return splineCenter.KeyPoints().empty(); }
	float TotalLength() const { return splineCenter.TotalLength(); }
	void Evaluate(float lerp, GameSplinePoint& pout) const;
	float LerpDelta4Speed(float speed, float lerpNow) const { return splineCenter.LerpDelta4Speed(speed, lerpNow); }

	// Moves and turns the whole path so that it starts at `pos` with the rotation `rot`.
	void AlignPath(Vec3 pos, Quat rot);
	// For a path that starts where `before` ends: it rolls as fast as that one at first and comes to its own speed on
	// the way, so that what runs along the tunnel's walls has no kink. Both ends stay as they are.
	void ContinueRoll(const GameSpline& before);
	void Translate(Vec3 offsetAll);
	void RotatePathAsIs(Quat rot);

private:
	float RollPerMeter(size_t key) const; // in radians

	Spline splineCenter, splineRight;
};
