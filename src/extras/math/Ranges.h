// Clamping, wrapping and remapping values into ranges.
#pragma once

#include "math/ExtensionsIntFloatDouble.h"
#include "math/MathHelpers.h"

namespace ZELMathf {

inline constexpr float RAD_360 = F_PI2, FULL_360_RAD = F_PI2;

inline float nfmod(float a, float b) { return Mod(a, b); }
inline double nfmod(double a, double b) { return Mod(a, b); }
inline void Clamp(Int2& values, int min, int max) { values = {Clamp(values.x, min, max), Clamp(values.y, min, max)}; }
constexpr void AddMod(int& num, int mod) { num = num + 1 >= mod ? 0 : num + 1; }

inline float SinRanged(float value, float newMin, float newMax) {
	return (newMax - newMin) * 0.5f * (Sin(value) + 1) + newMin;
}
constexpr float RescaleRange(float value, float left, float right, float newleft, float newright) {
	return Lerpers::LinearRemap_Unclamped(value, left, right, newleft, newright);
}

// Clamps an angle in 0..360 to within `limit` degrees of 0.
constexpr float Clamp360Angle(float a, float limit) {
	const float fromZero = Clamp(MathHelpers::Angle360ToZero(a), -limit, limit);
	return fromZero < 0 ? fromZero + 360 : fromZero;
}

// Wraps a point into the box 0..scale, by at most one period per axis.
inline void Repeat(Vec3& me, Vec3 scale) {
	for (float Vec3::* axis : {&Vec3::x, &Vec3::y, &Vec3::z})
		me.*axis += me.*axis < 0 ? scale.*axis : me.*axis >= scale.*axis ? -scale.*axis : 0;
}
inline void RepeatXZ(Vec3& me, float scale) {
	const float height = me.y;
	RepeatXYZ(me, scale);
	me.y = height;
}
inline void RepeatXYZ(Vec3& me, const Bounds& b) {
	const Vec3 min = b.Min(), max = b.Max();
	for (float Vec3::* axis : {&Vec3::x, &Vec3::y, &Vec3::z})
		me.*axis += (me.*axis < min.*axis ? 2 : me.*axis > max.*axis ? -2 : 0) * b.extents.*axis;
}

} // namespace ZELMathf

namespace ExtensionsIntFloatDouble {

constexpr float Clamp(float v, Vec2 minmaxInclusive) { return Clamp(v, minmaxInclusive.x, minmaxInclusive.y); }

} // namespace ExtensionsIntFloatDouble

namespace ExtensionsMath {

using ZELMathf::Clamp, ZELMathf::Clamp0, ZELMathf::Clamp01, ZELMathf::Clamp11;

} // namespace ExtensionsMath
