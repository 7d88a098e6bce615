#pragma once

#include "engine/base/Curve.h"

namespace ExtensionsAnimationCurve {
inline constexpr int CurveAreaIterationCount = 20;

float EvaluateSafe(const Curve& curve, float lerp); // 0 for NaN

// For curves that need not be authored: an empty one changes nothing.
inline float EvaluateNULLSafe(const Curve& curve, float lerp, float nullResult) {
	return curve.IsEmpty() ? nullResult : EvaluateSafe(curve, lerp);
}
inline float EvaluateNULLSafeMult(const Curve& curve, float lerp, float nullResultOrMultiplier) {
	return curve.IsEmpty() ? nullResultOrMultiplier : EvaluateSafe(curve, lerp) * nullResultOrMultiplier;
}
inline float EvaluateNULLSafeAdd(const Curve& curve, float lerp, float nullResultOrAddition) {
	return curve.IsEmpty() ? nullResultOrAddition : EvaluateSafe(curve, lerp) + nullResultOrAddition;
}
Curve Inverse(const Curve& curve); // mirrored in time: 0 and 1 change places

// Slightly more than the mean over 0..1: the sum of the samples is divided by one less than their number, and the
// brightness of the whole world is tuned to that.
float CalcArea(const Curve& curve);
}
