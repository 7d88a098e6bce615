#pragma once

#include "engine/base/Math.h"

namespace Series {

constexpr double SINE4_PERIOD = 2513.2741228718345; // 800 pi

// A sum of waves in -4..4 that repeats only after SINE4_PERIOD. Different values of `step` give unrelated series.
inline float Sine4Animation(float v, float step) {
	const float u = v * 0.5f + step * 1.987f;
	return Cos(u) + Cos(0.94f * u + 0.144f) + Cos(1.145f * u + 10.87f) + Cos(1.645f * u + 23.87f);
}

} // namespace Series
