#pragma once

#include "engine/base/Math.h"

namespace Series {

// A swaying between -4 and 4 that never repeats. Series of different `step` look unlike each other.
inline float Sine4Animation(float v, float step) {
	const float u = v * 0.5f + step * 1.987f;
	return Cos(u) + Cos(0.94f * u + 0.144f) + Cos(1.145f * u + 10.87f) + Cos(1.645f * u + 23.87f);
}

}
