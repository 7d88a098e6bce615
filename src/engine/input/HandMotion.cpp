#include "engine/input/HandMotion.h"

#include <algorithm>
#include <cmath>

void HandMotion::MoveMouse(Vec2 pixels) {
	constexpr float DEGREES_PER_PIXEL = 0.08f;
	TurnBy({pixels.x * DEGREES_PER_PIXEL, pixels.y * DEGREES_PER_PIXEL, 0});
}

void HandMotion::HoldKeys(Vec2 direction) { keys_ = direction; }
void HandMotion::HoldStick(Vec2 direction) { stick_ = direction; }
void HandMotion::Recentre() { goal_ = {}; }

void HandMotion::TurnBy(Vec3 degrees) {
	constexpr float FURTHEST = 45;
	goal_ += degrees;
	for (float* angle : {&goal_.x, &goal_.y, &goal_.z}) *angle = Clamp(*angle, -FURTHEST, FURTHEST);
}

Quat HandMotion::Turn(float seconds) {
	constexpr float KEY_SPEED = 90, FASTEST = 3 * RAD_TO_DEG; // degrees a second; beyond that a device counts as shaken
	constexpr float REACTION = 0.04f;
	constexpr float ARRIVED = 0.001f;
	const Vec2 held = (keys_ + stick_) * (KEY_SPEED * seconds);
	TurnBy({held.x, held.y, 0});

	const Vec3 way = goal_ - pose_;
	const float distance = Length(way);
	if (distance < ARRIVED)
		pose_ = goal_;
	else
		pose_ += way * std::min(1 - std::exp(-seconds / REACTION), FASTEST * seconds / distance);
	return HeldDevice(pose_.x, pose_.y, pose_.z);
}
