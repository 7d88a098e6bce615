// Conversions of single numbers: to text, fixed point, factors and rotated bits.
#pragma once

#include "core/containers/Strings.h"
#include "engine/base/Math.h"

#include <bit>
#include <cmath>

namespace ExtensionsIntFloatDouble {

inline std::string ToSTR(int number) { return STR::Fast(number); }

// A fixed-point number with two decimals.
struct Decimal {
	int64_t hundredths = 0;
};
constexpr Decimal AddFraction(Decimal dec, int add2DigitFraction) { return {dec.hundredths + add2DigitFraction}; }
constexpr int ToInteger2(Decimal dec, int& fraction) {
	fraction = int(dec.hundredths % 100);
	return int(dec.hundredths / 100);
}

} // namespace ExtensionsIntFloatDouble

namespace MathHelpers {

constexpr int BitRotateLeft(int value, int count) { return int(std::rotl(uint32_t(value), count)); }
constexpr int BitRotateRight(int value, int count) { return int(std::rotr(uint32_t(value), count)); }
constexpr bool EqualsFast(float a, float b) { return a == b; }
constexpr int Bool2Integer_10(bool value) { return value ? 1 : 0; }
constexpr int Bool2Integer_11(bool value) { return value ? 1 : -1; }
constexpr double PercentModifyAsMultiplier(int percentModify) { return percentModify / 100.0 + 1; }

} // namespace MathHelpers

namespace Stuff {

inline constexpr double InchInCm = 2.54;

// A steering response curve: linear in a small center zone, a power of 2.5 outside it.
inline float SteeringGammaValue(float val) {
	const float size = std::abs(val);
	const float curved = size > 0.05f ? Pow(size, 2.5f) : size;
	return val < 0 ? -curved : curved;
}

} // namespace Stuff
