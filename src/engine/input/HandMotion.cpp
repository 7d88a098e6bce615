#include "engine/input/HandMotion.h"

#include <algorithm>
#include <cmath>

void HandMotion::MoveMouse(Vec2 counts) {
	constexpr float DEGREES_PER_COUNT = 0.04f;
	TurnBy({counts.x * DEGREES_PER_COUNT, counts.y * DEGREES_PER_COUNT, 0});
}

void HandMotion::MoveFinger(Vec2 pixels) {
	constexpr float DEGREES_PER_PIXEL = 0.08f; // from wall to wall with a thumb
	TurnBy({pixels.x * DEGREES_PER_PIXEL, pixels.y * DEGREES_PER_PIXEL, 0});
}

void HandMotion::Push(Vec2 direction, float seconds) {
	constexpr float DEGREES_PER_SECOND = 90;
	const Vec2 degrees = direction * (DEGREES_PER_SECOND * seconds);
	TurnBy({degrees.x, degrees.y, 0});
}

void HandMotion::Recenter() {
	target_ = {};
	ForgetTurnBeyondReach();
}

void HandMotion::SetReach(Vec2 degrees) {
	reach_ = degrees;
	TurnWithPad({}); // or hands that are beyond a smaller reach would seem stuck until they are back within it
}

void HandMotion::TurnBy(Vec3 degrees) {
	const Vec3 limit{reach_.x, reach_.y, MAX_REACH};
	target_ = Max(-limit, Min(target_ + degrees, limit));
	ForgetTurnBeyondReach();
}

void HandMotion::TurnWithPad(Vec2 degrees) {
	constexpr Vec3 MAX_BEYOND{180, 180, 0}; // a player who has turned around centers the ship instead of turning back
	const Vec3 wanted = target_ + beyondReach_ + Vec3{degrees.x, degrees.y, 0};
	TurnBy(wanted - target_);
	beyondReach_ = Max(-MAX_BEYOND, Min(wanted - target_, MAX_BEYOND));
}

void HandMotion::ForgetTurnBeyondReach() { beyondReach_ = {}; }
void HandMotion::SetRoll(float degrees) { target_.z = Clamp(degrees, -MAX_REACH, MAX_REACH); }

Quat HandMotion::Turn(float seconds) {
	constexpr float MAX_SPEED = 3 * RAD_TO_DEG; // any faster, and the device would count as shaken
	constexpr float TIME_CONSTANT = 0.04f;
	constexpr float SNAP_DEGREES = 0.001f;
	const Vec3 remaining = target_ - pose_;
	const float distance = Length(remaining);
	if (distance < SNAP_DEGREES)
		pose_ = target_;
	else
		pose_ += remaining * std::min(1 - std::exp(-seconds / TIME_CONSTANT), MAX_SPEED * seconds / distance);
	return HeldDevice(pose_.x, pose_.y, pose_.z);
}
