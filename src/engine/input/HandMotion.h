#pragma once

#include "engine/input/MotionSource.h"

// The player's hands holding the virtual device. Mouse, keys, pad and fingers move a target pose, which the device
// follows at the speed of a wrist.
class HandMotion : public MotionSource {
public:
	static constexpr float MAX_REACH = 45; // degrees

	void MoveMouse(Vec2 counts);              // y up
	void MoveFinger(Vec2 pixels);             // of the virtual screen
	void Push(Vec2 direction, float seconds); // -1..1 to the right and up, for that long
	void TurnBy(Vec3 degrees);                // to the right, up, clockwise
	void SetRoll(float degrees);              // clockwise from upright
	void Recenter();
	void SetReach(Vec2 degrees); // limits the target pose, sideways and vertically

	Quat Turn(float seconds) override;

private:
	Vec3 target_, pose_; // degrees to the right, up, clockwise
	Vec2 reach_{MAX_REACH, MAX_REACH};
};
