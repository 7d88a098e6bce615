#include "engine/input/PadMotion.h"

#include <cmath>

Vec3 PadMotion::Integrate(Vec3 radiansPerSecond, Vec3 acceleration, float seconds) {
	constexpr float REST_RATE = 0.04f, REST_SECONDS = 0.5f;
	constexpr float BIAS_BLEND = 0.02f, GRAVITY_BLEND = 0.02f; // per sample
	const Vec3 measuredUp = Normalized(acceleration);
	if (Same(up_, {})) up_ = measuredUp;

	restSeconds_ = Length(radiansPerSecond - bias_) < REST_RATE ? restSeconds_ + seconds : 0;
	const bool isAtRest = restSeconds_ > REST_SECONDS;
	if (isAtRest) bias_ = Lerp(bias_, radiansPerSecond, BIAS_BLEND);
	const Vec3 rate = isAtRest ? Vec3{} : radiansPerSecond - bias_;

	const Vec3 tiltBefore = Tilt();
	up_ += Cross(up_, rate) * seconds; // seen from the pad, the world rotates the opposite way
	up_ = Normalized(Lerp(up_, measuredUp, isAtRest ? 0 : GRAVITY_BLEND));
	const Vec3 tiltChange = Tilt() - tiltBefore;
	return {-Dot(rate, up_) * seconds * RAD_TO_DEG, tiltChange.y, tiltChange.z};
}

Vec3 PadMotion::Tilt() const {
	// Roll is undefined when the pad points straight up or down; in this form it fades out towards there.
	return {0, Atan2(-up_.z, std::hypot(up_.x, up_.y)) * RAD_TO_DEG,
			Atan2(-up_.x, std::hypot(up_.y, up_.z)) * RAD_TO_DEG};
}
