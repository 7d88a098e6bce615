#include "engine/input/PadMotion.h"

#include <algorithm>
#include <cmath>

Vec3 PadMotion::Integrate(Vec3 radiansPerSecond, Vec3 acceleration, float seconds) {
	constexpr float MAX_GAP_SECONDS = 0.1f;
	constexpr float GRAVITY_SECONDS = 2; // slow, since a flick of the pad also moves the accelerometer
	const Vec3 measuredUp = Normalized(acceleration);
	if (Same(up_, {})) up_ = measuredUp;
	const Vec3 tiltBefore = Tilt();
	if (seconds > MAX_GAP_SECONDS) { // only gravity tells how the pad has turned meanwhile
		up_ = measuredUp;
		return Tilt() - tiltBefore;
	}

	EstimateBias(radiansPerSecond, seconds);
	const Vec3 rate = radiansPerSecond - bias_;
	up_ += Cross(up_, rate) * seconds; // seen from the pad, the world rotates the opposite way
	up_ = Normalized(Lerp(up_, measuredUp, seconds / GRAVITY_SECONDS));
	const Vec3 tiltChange = Tilt() - tiltBefore;
	return {-Dot(rate, up_) * seconds * RAD_TO_DEG, tiltChange.y, tiltChange.z};
}

// The bias is the mean rate of the calm moments of the last minute. Slow steering counts as calm, too, but hands soon
// turn back, so that it cancels out. Only in a pad's first seconds can one slow turn pass for bias: the price for a pad
// on a table that stops drifting within two.
void PadMotion::EstimateBias(Vec3 radiansPerSecond, float seconds) {
	constexpr float MOMENT_SECONDS = 0.5f, MEMORY_SECONDS = 60;
	constexpr float MAX_BIAS = 0.06f; // rad/s
	turn_ += radiansPerSecond * seconds;
	turnSeconds_ += seconds;
	if (turnSeconds_ < MOMENT_SECONDS) return;

	const Vec3 meanRate = turn_ / turnSeconds_;
	calmMoments_ = Length(meanRate) < MAX_BIAS ? calmMoments_ + 1 : 0;
	if (calmMoments_ > 2) { // so the last but one contains neither the end of a turn nor the start of the next
		biasSeconds_ = std::min(biasSeconds_ + MOMENT_SECONDS, MEMORY_SECONDS);
		bias_ = Lerp(bias_, lastMeanRate_, MOMENT_SECONDS / biasSeconds_);
	}
	lastMeanRate_ = meanRate;
	turn_ = {};
	turnSeconds_ = 0;
}

Vec3 PadMotion::Tilt() const {
	// Roll is undefined when the pad points straight up or down; in this form it fades out towards there.
	return {0, Atan2(-up_.z, std::hypot(up_.x, up_.y)) * RAD_TO_DEG,
			Atan2(-up_.x, std::hypot(up_.y, up_.z)) * RAD_TO_DEG};
}
