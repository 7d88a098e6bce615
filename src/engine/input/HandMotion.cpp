#include "engine/input/HandMotion.h"

#include <algorithm>
#include <cmath>

void HandMotion::MoveMouse(Vec2 counts) {
	constexpr float DEGREES_PER_COUNT = 0.04f;
	TurnBy({counts.x * DEGREES_PER_COUNT, counts.y * DEGREES_PER_COUNT, 0});
}

void HandMotion::Hold(Vec2 direction) { held_ = direction; }
void HandMotion::Recenter() { target_ = {}; }
void HandMotion::SetReach(Vec2 degrees) { reach_ = degrees; }

void HandMotion::TurnBy(Vec3 degrees) {
	const Vec3 limit{reach_.x, reach_.y, MAX_REACH};
	target_ = Max(-limit, Min(target_ + degrees, limit));
}

Quat HandMotion::Turn(float seconds) {
	constexpr float HELD_SPEED = 90;            // degrees per second
	constexpr float MAX_SPEED = 3 * RAD_TO_DEG; // any faster, and the device would count as shaken
	constexpr float TIME_CONSTANT = 0.04f;
	constexpr float SNAP_DEGREES = 0.001f;
	const Vec2 held = held_ * (HELD_SPEED * seconds);
	TurnBy({held.x, held.y, 0});

	const Vec3 remaining = target_ - pose_;
	const float distance = Length(remaining);
	if (distance < SNAP_DEGREES)
		pose_ = target_;
	else
		pose_ += remaining * std::min(1 - std::exp(-seconds / TIME_CONSTANT), MAX_SPEED * seconds / distance);
	return HeldDevice(pose_.x, pose_.y, pose_.z);
}
