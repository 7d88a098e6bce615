#pragma once

#include "engine/input/MotionSource.h"

// The player's hands on mouse, keys, stick or pad, holding a device that they can't see. They turn it as quickly as a
// wrist does, and no further than one can turn it and still look at the screen.
class HandMotion : public MotionSource {
public:
	void MoveMouse(Vec2 pixels);   // upwards positive
	void HoldKeys(Vec2 direction); // -1..1 to the right and up, until told otherwise
	void HoldStick(Vec2 direction);
	void TurnBy(Vec3 degrees); // to the right, up, clockwise
	void Recentre();

	Quat Turn(float seconds) override;

private:
	Vec3 goal_, pose_; // degrees to the right, up, clockwise
	Vec2 keys_, stick_;
};
