#include "engine/input/PadMotion.h"

#include <cmath>

Vec3 PadMotion::Feel(Vec3 radiansPerSecond, Vec3 acceleration, float seconds) {
	constexpr float STILL = 0.04f, STILL_TIME = 0.5f, LEARNING = 0.02f, TRUST_IN_GRAVITY = 0.02f;
	const Vec3 measuredUp = Normalized(acceleration);
	if (Same(up_, {})) up_ = measuredUp;

	stillSeconds_ = Length(radiansPerSecond - drift_) < STILL ? stillSeconds_ + seconds : 0;
	if (stillSeconds_ > STILL_TIME) drift_ = Lerp(drift_, radiansPerSecond, LEARNING);
	const Vec3 rate = stillSeconds_ > STILL_TIME ? Vec3{} : radiansPerSecond - drift_;

	const Vec3 before = Tilt();
	up_ += Cross(up_, rate) * seconds; // the world turns the other way round the pad
	up_ = Normalized(Lerp(up_, measuredUp, stillSeconds_ > STILL_TIME ? 0 : TRUST_IN_GRAVITY));
	const Vec3 tilted = Tilt() - before;
	return {-Dot(rate, up_) * seconds * RAD_TO_DEG, tilted.y, tilted.z};
}

Vec3 PadMotion::Tilt() const {
	// Near the edges roll has no meaning, so it fades out there.
	return {0, Atan2(-up_.z, std::hypot(up_.x, up_.y)) * RAD_TO_DEG,
			Atan2(-up_.x, std::hypot(up_.y, up_.z)) * RAD_TO_DEG};
}
