#pragma once

#include "engine/base/Curve.h"

namespace ExtensionsAnimationCurve {
inline constexpr int CurveAreaIterationCount = 20;

float EvaluateSafe(const Curve& curve, float lerp); // 0 for NaN

// For optional curves: an empty one gives the fallback value.
inline float EvaluateNULLSafe(const Curve& curve, float lerp, float nullResult) {
	return curve.IsEmpty() ? nullResult : EvaluateSafe(curve, lerp);
}
inline float EvaluateNULLSafeMult(const Curve& curve, float lerp, float nullResultOrMultiplier) {
	return curve.IsEmpty() ? nullResultOrMultiplier : EvaluateSafe(curve, lerp) * nullResultOrMultiplier;
}
inline float EvaluateNULLSafeAdd(const Curve& curve, float lerp, float nullResultOrAddition) {
	return curve.IsEmpty() ? nullResultOrAddition : EvaluateSafe(curve, lerp) + nullResultOrAddition;
}
Curve Inverse(const Curve& curve); // mirrored in time: t becomes 1 - t

// Slightly more than the mean over 0..1: the sum of n samples is divided by n - 1. The world's brightness is tuned to
// this.
float CalcArea(const Curve& curve);
} // namespace ExtensionsAnimationCurve
