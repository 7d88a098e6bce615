#pragma once

#include "engine/base/Curve.h"

#include <vector>

namespace NumberFilter {
// A value that follows its input immediately, at a limited speed or exponentially. Moving away from 0 ("catch") and
// back ("release") have separate settings. Curves can shape the input's magnitude first.
class ValueFilter {
public:
	enum class ValueMoveMode { Immediate, LimitedSpeed, RushDistance };

	float catchSpeed = 0.8f, releaseSpeed = 6;
	ValueMoveMode catchMode = ValueMoveMode::Immediate;
	ValueMoveMode releaseMode = ValueMoveMode::Immediate;

	void AddCurve(Curve shape) { curve.push_back(std::move(shape)); }
	float FloatValue(float updateValue); // advances by this frame's delta time

private:
	void AdjustLimitedSpeed(float v, float speed);
	void AdjustRushValue(float v);

	float value = 0;
	std::vector<Curve> curve;
};
} // namespace NumberFilter
