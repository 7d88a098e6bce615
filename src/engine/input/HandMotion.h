#pragma once

#include "engine/input/MotionSource.h"

// The player's hands holding the virtual device. Mouse, keys and pad move a target pose, which the device follows at
// the speed of a wrist.
class HandMotion : public MotionSource {
public:
	static constexpr float MAX_REACH = 45; // degrees

	void MoveMouse(Vec2 counts); // y up
	void Hold(Vec2 direction);   // -1..1 to the right and up: keeps turning until the next call
	void TurnBy(Vec3 degrees);   // to the right, up, clockwise
	void Recenter();
	void SetReach(Vec2 degrees); // limits the target pose, sideways and vertically

	Quat Turn(float seconds) override;

private:
	Vec3 target_, pose_; // degrees to the right, up, clockwise
	Vec2 held_;
	Vec2 reach_{MAX_REACH, MAX_REACH};
};
