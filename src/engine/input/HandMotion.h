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
	// Remembers the turn beyond the reach: a pad that is turned back must lead to where it began. Whatever else turns
	// the hands ends that.
	void TurnWithPad(Vec2 degrees); // to the right and up
	void ForgetTurnBeyondReach();
	void SetRoll(float degrees); // clockwise from upright
	void Recenter();
	void SetReach(Vec2 degrees); // limits the target pose, sideways and vertically

	Quat Turn(float seconds) override;

private:
	Vec3 target_, pose_; // degrees to the right, up, clockwise
	Vec3 beyondReach_;   // likewise, from the target: how much further a pad is turned
	Vec2 reach_{MAX_REACH, MAX_REACH};
};
