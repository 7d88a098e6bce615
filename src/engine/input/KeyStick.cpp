#include "engine/input/KeyStick.h"

#include <algorithm>

Vec2 KeyStick::Update(Vec2 keys, Vec2 stick, float seconds) {
	constexpr float FIRST_DEFLECTION = 0.5f, RAMP_SECONDS = 0.2f;
	const float middleOfFrame = keysHeldSeconds_ + seconds / 2; // so that the frame rate makes no difference
	keysHeldSeconds_ = Same(keys, {}) ? 0 : keysHeldSeconds_ + seconds;
	const float keyDeflection = Lerp(FIRST_DEFLECTION, 1, middleOfFrame / RAMP_SECONDS);
	const Vec2 sum = keys * (keyDeflection * keyDeflection) + stick * std::min(Length(stick), 1.0f);
	return {Clamp(sum.x, -1, 1), Clamp(sum.y, -1, 1)};
}
