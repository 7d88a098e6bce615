#include "engine/input/KeyStick.h"

#include <algorithm>

Vec2 KeyStick::Update(Vec2 keys, Vec2 stick, float seconds) {
	const Vec2 pushed{sideways_.Push(keys.x, seconds), vertical_.Push(keys.y, seconds)};
	const Vec2 sum = pushed + stick * std::min(Length(stick), 1.0f);
	return {Clamp(sum.x, -1, 1), Clamp(sum.y, -1, 1)};
}

float KeyStick::KeyAxis::Push(float direction, float seconds) {
	constexpr float FIRST_DEFLECTION = 0.5f, RAMP_SECONDS = 0.2f;
	direction = Clamp(direction, -1, 1); // two keys for one direction push no harder than one
	if (direction != direction_) heldSeconds_ = 0;
	direction_ = direction;
	const float middleOfFrame = heldSeconds_ + seconds / 2; // so that the frame rate makes no difference
	heldSeconds_ += seconds;
	const float deflection = Lerp(FIRST_DEFLECTION, 1, middleOfFrame / RAMP_SECONDS);
	return direction * deflection * deflection;
}
