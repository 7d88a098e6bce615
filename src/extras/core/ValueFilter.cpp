#include "extras/core/ValueFilter.h"

#include "core/runtime/Tick.h"
#include "math/ExtensionsAnimationCurve.h"
#include "math/ZELMathf.h"

#include <algorithm>

namespace NumberFilter {
float ValueFilter::FloatValue(float v) {
	for (const Curve& shape : curve) {
		const float bent = ZELMathf::Clamp(ExtensionsAnimationCurve::EvaluateSafe(shape, std::abs(v)), -1, 1);
		v = v < 0 ? -bent : bent;
	}
	const bool isCatching = (v > value && value >= 0) || (v < value && value <= 0);
	switch (isCatching ? catchMode : releaseMode) {
	case ValueMoveMode::Immediate: value = v; break;
	case ValueMoveMode::LimitedSpeed: AdjustLimitedSpeed(v, isCatching ? catchSpeed : releaseSpeed); break;
	case ValueMoveMode::RushDistance: AdjustRushValue(v); break;
	}
	return value;
}

// The speed is at least the input's magnitude per second.
void ValueFilter::AdjustLimitedSpeed(float v, float speed) {
	const float seconds = Tick::deltaTimeUnscaled();
	if (value < v)
		value = std::min(value + std::max(v, speed) * seconds, v);
	else if (value > v)
		value = std::max(value - std::max(-v, speed) * seconds, v);
}

void ValueFilter::AdjustRushValue(float v) { value += (v - value) * catchSpeed * Tick::deltaTimeUnscaled(); }
} // namespace NumberFilter
