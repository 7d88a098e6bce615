#pragma once

#include "engine/base/Math.h"

#include <algorithm>
#include <bit>
#include <cmath>
#include <type_traits>

template<class T>
concept SignedNumber = std::is_arithmetic_v<T> && std::is_signed_v<T>;

// The game's basic arithmetic. Levels are generated from seeds, so every function gives the same result on every
// machine. Callers rely on two unusual rules: Mod is never negative and accepts 0, and FloorToInt rounds to quarters
// first.
namespace ZELMathf {

inline constexpr double SQRT_2 = 1.4142135623730951;
inline constexpr double SQRT_3 = 1.7320508075688772;
inline constexpr double SIN_45 = 0.7071067811865475;
inline constexpr double TAN_30 = 0.5773502691896258;
inline constexpr double SQRT_PI = 1.7724538509055159;
inline constexpr float F_PI2 = 6.2831855f;
inline constexpr double D_PI2 = F_PI2;

// --- Wrapping

// Integers give 0..mod-1, also for negative values; floats give 0..mod. A modulus of 0 gives 0.
template<SignedNumber A, SignedNumber B> constexpr auto Mod(A value, B mod) {
	using T = std::common_type_t<A, B>;
	if constexpr (std::is_integral_v<T>) {
		if (mod == 0 || mod == -1) return T(0);
		const T rest = T(value) % T(mod);
		return T(rest < 0 ? rest + T(mod) : rest);
	} else {
		return mod == 0 ? T(0) : T(value) - std::floor(T(value) / T(mod)) * T(mod);
	}
}

// Wraps into the inclusive range. The bounds may come in either order.
constexpr int ModRanged(int value, int rangeMin_Inclusive, int rangeMax_Inclusive) {
	if (rangeMin_Inclusive >= rangeMax_Inclusive) std::swap(rangeMin_Inclusive, rangeMax_Inclusive);
	return rangeMin_Inclusive + Mod(value - rangeMin_Inclusive, rangeMax_Inclusive - rangeMin_Inclusive + 1);
}

// Wraps into the half-open range.
inline float ModRanged(float value, float rangeMin_Inclusive, float rangeMax_Exclusive) {
	if (rangeMin_Inclusive >= rangeMax_Exclusive) std::swap(rangeMin_Inclusive, rangeMax_Exclusive);
	return rangeMin_Inclusive + Mod(value - rangeMin_Inclusive, rangeMax_Exclusive - rangeMin_Inclusive);
}

inline float ModRadCircle(float v) { return ModRanged(v, 0.0f, F_PI2); }

// Wraps a point into -scale..scale, by at most one period per axis.
inline void RepeatXYZ(Vec3& me, float scale) {
	for (float* v : {&me.x, &me.y, &me.z}) *v += *v < -scale ? 2 * scale : *v >= scale ? -2 * scale : 0;
}

// --- Clamping

template<SignedNumber A, SignedNumber B, SignedNumber C> constexpr auto Clamp(A me, B min, C max) {
	using T = std::common_type_t<A, B, C>;
	return me < min ? T(min) : me > max ? T(max) : T(me);
}

// --- Float to integer

// For -4096..8191. Adding 2^21 rounds the value to quarters (eighths below zero); the floor is then read from the
// mantissa.
inline int FloorToInt_4096_8191(float v) {
	const auto steps = static_cast<int16_t>(std::bit_cast<uint32_t>(v + 2097152.0f));
	return steps >> (steps < 0 ? 3 : 2);
}

// The game's floor: a value just below an integer counts as that integer (2.9 gives 3, 2.87 gives 2).
inline int FloorToInt(float v) { return v >= -4096 && v <= 8191 ? FloorToInt_4096_8191(v) : ToInt(std::floor(v)); }

// --- Curves

inline float Gamma(float val, float gamma) { return Pow(val, 1 / gamma); }

inline float CosRanged(float value, float newMin, float newMax) {
	return (newMax - newMin) * 0.5f * (Cos(value) + 1) + newMin;
}

// --- Not called by the game

inline float ModDegCircle(float v) { return ModRanged(v, 0.0f, 360.0f); }

// Wraps a vertex index that is at most one period past the end of its loop.
constexpr int ModVertex(int val, int mod, int loopSkip) { return val < mod + loopSkip ? val : val - mod; }

// The smallest multiple of `mod` that is not below `num`.
constexpr int RoundUp(int num, int mod) {
	const int rest = mod == 0 ? 0 : num % mod;
	return rest > 0 ? num + mod - rest : num - rest;
}

// The next and the previous vertex of a triangle.
inline constexpr uint16_t modPlus1Table[3] = {1, 2, 0};
inline constexpr uint16_t modMinus1Table[3] = {2, 0, 1};
constexpr uint16_t ModPlus1TriangleCorner(uint16_t corner) { return modPlus1Table[corner]; }
constexpr uint16_t ModMinus1TriangleCorner(uint16_t corner) { return modMinus1Table[corner]; }

constexpr auto Clamp01(SignedNumber auto me) { return Clamp(me, 0, 1); }
constexpr auto Clamp11(SignedNumber auto me) { return Clamp(me, -1, 1); }
constexpr auto Clamp0(SignedNumber auto me) { return me < 0 ? decltype(me)(0) : me; }

inline void Clamp(Vec2& v, float min, float max) { v = {Clamp(v.x, min, max), Clamp(v.y, min, max)}; }
inline void Clamp(Vec3& v, float min, float max) {
	v = {Clamp(v.x, min, max), Clamp(v.y, min, max), Clamp(v.z, min, max)};
}
inline void Clamp01(Vec3& v) { Clamp(v, 0.0f, 1.0f); }

// Compares by the sign of the wrapped difference, so the order is reversed for values more than 2^31 apart.
constexpr int Min(int other, int second) {
	const int difference = static_cast<int>(static_cast<uint32_t>(other) - static_cast<uint32_t>(second));
	return difference < 0 ? other : second;
}
constexpr int Max(int other, int second) { return Min(other, second) == second ? other : second; }
constexpr void MinMax(int other, int second, int& min, int& max) {
	min = Min(other, second);
	max = Max(other, second);
}

constexpr double Min(double a, double b) { return a < b ? a : b; }
constexpr double Max(double a, double b) { return a > b ? a : b; }
constexpr float Min(float a, float b, float c) { return std::min(a, std::min(b, c)); }
constexpr float Max(float a, float b, float c) { return std::max(a, std::max(b, c)); }
constexpr Vec2 Min(Vec2 a, Vec2 b, Vec2 c) { return {Min(a.x, b.x, c.x), Min(a.y, b.y, c.y)}; }
constexpr Vec2 Max(Vec2 a, Vec2 b, Vec2 c) { return {Max(a.x, b.x, c.x), Max(a.y, b.y, c.y)}; }

template<SignedNumber T> constexpr T Abs(T v) {
	if constexpr (std::is_integral_v<T>)
		return v < 0 ? T(0 - std::make_unsigned_t<T>(v)) : v; // the minimum maps to itself
	return v < 0 ? T(-v) : v;
}

} // namespace ZELMathf
