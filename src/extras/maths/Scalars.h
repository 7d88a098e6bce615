#pragma once

#include "core/containers/Strings.h"
#include "maths/ExtensionsIntFloatDouble.h"
#include "maths/MathHelpers.h"

#include <limits>

// Scalar helpers that nothing in the game calls yet.

namespace ZELMathf {

inline constexpr float RAD_360 = F_PI2, FULL_360_RAD = F_PI2;

inline float nfmod(float a, float b) { return Mod(a, b); }
inline double nfmod(double a, double b) { return Mod(a, b); }
inline void Clamp(Int2& values, int min, int max) { values = {Clamp(values.x, min, max), Clamp(values.y, min, max)}; }
// To the nearest multiple, halves up.
inline float Stepping(float value, float spacing) { return std::floor((value + spacing / 2) / spacing) * spacing; }
constexpr void AddMod(int& num, int mod) { num = num + 1 >= mod ? 0 : num + 1; }
inline int RoundToInt(float v) { return v < 0 ? -FloorToInt(-v + 0.5f) : FloorToInt(v + 0.5f); }
inline int PowToInt(float f, float p) { return FloorToInt(Pow(f, p)); }
inline int Pow10ToInt(float p) { return PowToInt(10, p); }
inline int FloorToInt_0_16383(float v) { return std::bit_cast<uint32_t>(v + 2097152.0f) >> 2 & 0x3fff; }
inline int FloorToInt_N4096_0(float v) { return std::bit_cast<uint32_t>(v + 2097152.0f) >> 3 & 0x1fff; }
inline float SqrtInv(float v) { return 1 / ::Sqrt(v); }
inline int SqrtFloor(float v) { return FloorToInt_0_16383(::Sqrt(v)); } // of 24 it is 5
inline int Sqrt(int v) { return SqrtFloor(float(v)); }

inline float SinRanged(float value, float newMin, float newMax) {
	return (newMax - newMin) * 0.5f * (Sin(value) + 1) + newMin;
}
constexpr float RescaleRange(float value, float left, float right, float newleft, float newright) {
	return Lerpers::LinearRemap_Unclamped(value, left, right, newleft, newright);
}

// Keeps an angle of 0..360 within `limit` degrees of 0.
constexpr float Clamp360Angle(float a, float limit) {
	const float fromZero = Clamp(MathHelpers::Angle360ToZero(a), -limit, limit);
	return fromZero < 0 ? fromZero + 360 : fromZero;
}

// One step back into the box from 0 to `scale`.
inline void Repeat(Vec3& me, Vec3 scale) {
	for (float Vec3::*axis : {&Vec3::x, &Vec3::y, &Vec3::z})
		me.*axis += me.*axis < 0 ? scale.*axis : me.*axis >= scale.*axis ? -scale.*axis : 0;
}
inline void RepeatXZ(Vec3& me, float scale) {
	const float height = me.y;
	RepeatXYZ(me, scale);
	me.y = height;
}
inline void RepeatXYZ(Vec3& me, const Bounds& b) {
	const Vec3 min = b.Min(), max = b.Max();
	for (float Vec3::*axis : {&Vec3::x, &Vec3::y, &Vec3::z})
		me.*axis += (me.*axis < min.*axis ? 2 : me.*axis > max.*axis ? -2 : 0) * b.extents.*axis;
}

}

namespace ExtensionsIntFloatDouble {

using ZELMathf::Sqrt, ZELMathf::SqrtFloor, ZELMathf::SqrtInv;

constexpr float Clamp(float v, Vec2 minmaxInclusive) { return Clamp(v, minmaxInclusive.x, minmaxInclusive.y); }
inline float ModLerp(int i, int mod) { return mod == 1 ? 0 : float(Mod(i, mod)) / float(mod - 1); }
constexpr bool IsEvenAndNonZero(int num) { return num != 0 && IsEven(num); }
constexpr bool IsOddAndNonZero(int num) { return IsOdd(num); }
constexpr bool IsEvery3rd_First(int num) { return Mod(num, 3) == 0; }
constexpr bool IsEvery3rd_Last(int num) { return Mod(num, 3) == 2; }
constexpr bool IsEvery4th_First(int num) { return Mod(num, 4) == 0; }
constexpr bool IsEvery4th_Last(int num) { return Mod(num, 4) == 3; }

enum class GroupNames { EveryGroup = 1, Every2nd, Every3rd, Every4th }; // higher numbers too

// Of a row that is cut into groups, every so many groups are active, and of those the first `activeCount` items.
constexpr bool RepeatingSteps(int i, int groupSize, GroupNames everyNthGroup, int& outIndexInActiveGroup,
							  int activeCount, int groupStartOffset) {
	outIndexInActiveGroup = 0;
	if (i < 0 || groupSize <= 0) return false;
	if (int(everyNthGroup) < 2) return true;
	if (groupStartOffset < 0) groupStartOffset += groupSize;
	i -= groupSize * groupStartOffset;
	if (i < 0 || i / groupSize % int(everyNthGroup) != 0) return false;
	outIndexInActiveGroup = i % groupSize;
	return outIndexInActiveGroup < activeCount;
}

inline float RoundToClosestStepping(float value, float stepSize) { return QuantizeRounded(value, stepSize); }
inline std::string ToSTR(int number) { return STR::Fast(number); }

// A number with two digits after its point.
struct Decimal {
	int64_t hundredths = 0;
};
constexpr Decimal AddFraction(Decimal dec, int add2DigitFraction) { return {dec.hundredths + add2DigitFraction}; }
constexpr int ToInteger2(Decimal dec, int& fraction) {
	fraction = int(dec.hundredths % 100);
	return int(dec.hundredths / 100);
}

}

namespace ExtensionsMath {

using ZELMathf::Clamp, ZELMathf::Clamp0, ZELMathf::Clamp01, ZELMathf::Clamp11;

}

namespace MathHelpers {

constexpr int BitRotateLeft(int value, int count) { return int(std::rotl(uint32_t(value), count)); }
constexpr int BitRotateRight(int value, int count) { return int(std::rotr(uint32_t(value), count)); }
constexpr bool EqualsFast(float a, float b) { return a == b; }
constexpr void swapXY(Vec2& s) { s = {s.y, s.x}; }
constexpr void swapXYNeg(Vec2& s) { s = {-s.y, s.x}; }
constexpr int Bool2Integer_10(bool value) { return value ? 1 : 0; }
constexpr int Bool2Integer_11(bool value) { return value ? 1 : -1; }
constexpr double PercentModifyAsMultiplier(int percentModify) { return percentModify / 100.0 + 1; }
constexpr int RoundToNearest100(int n) {
	const int rest = ZELMathf::Mod(n, 100);
	return rest >= 50 ? n - rest + 100 : n - rest;
}
inline bool FloorIfNeeded(float value, float& outValue) { // false for a whole number
	outValue = std::floor(value);
	return outValue != value;
}

}
