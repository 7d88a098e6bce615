// Per-component operations on vectors, and vectors used as ranges.
#pragma once

#include "math/ExtensionsVectors.h"
#include "math/Lerpers.h"
#include "math/random/ZELRandoms.h"

namespace ZELVectors {

constexpr Vec2 ValueToVector2Spread(float v) { return {-v, v}; }

// Initialize min and max with the first value: a call updates only one of them.
constexpr void UpdateMinMax(float value, float& min, float& max) {
	if (value < min)
		min = value;
	else if (value > max)
		max = value;
}
constexpr void UpdateMinMax(Vec2 p1, Vec2& min, Vec2& max) {
	UpdateMinMax(p1.x, min.x, max.x);
	UpdateMinMax(p1.y, min.y, max.y);
}
constexpr void UpdateMinMax(Vec3 p1, Vec3& min, Vec3& max) {
	UpdateMinMax(p1.x, min.x, max.x);
	UpdateMinMax(p1.y, min.y, max.y);
	UpdateMinMax(p1.z, min.z, max.z);
}

} // namespace ZELVectors

namespace ExtensionsVectors {

constexpr Vec4 ToVector4FromXY(Vec2 me, float zValue, float wValue) { return {me.x, me.y, zValue, wValue}; }
constexpr Vec3 RightXY(Vec3 vec) { return {vec.y, -vec.x, vec.z}; }
constexpr Vec3 AddXY(Vec3 me, Vec2 val) { return {me.x + val.x, me.y + val.y, 0}; }
constexpr Vec3 AddXY(Vec3 me, float val) { return AddXY(me, {val, val}); }
constexpr Vec3 Pow(Vec3 me) { return Scale(me, me); }
constexpr float ComponentsSummed(Vec3 me) { return me.x + me.y + me.z; }
constexpr Vec2 KeepBiggestComponent(Vec2 me) { return me.x > me.y ? Vec2{me.x, 0} : Vec2{0, me.y}; }
constexpr Vec2 KeepSmallestComponent(Vec2 me) { return me.x < me.y ? Vec2{me.x, 0} : Vec2{0, me.y}; }
constexpr Vec2 SwapXY(Vec2 me) { return {me.y, me.x}; }
constexpr Vec2 Order_XY_MinMax(Vec2 me) { return me.x > me.y ? SwapXY(me) : me; }
constexpr Vec2 Order_XY_MaxMin(Vec2 me) { return me.x < me.y ? SwapXY(me) : me; }
constexpr Vec2 FlipX(Vec2 me) { return {-me.x, me.y}; }
constexpr Vec2 FlipY(Vec2 me) { return {me.x, -me.y}; }
constexpr Vec2 Sign(Vec2 me) { return {me.x < 0 ? -1.0f : 1.0f, me.y < 0 ? -1.0f : 1.0f}; }
constexpr Vec2 Sign_ZeroIsZero(Vec2 me) { return {float((me.x > 0) - (me.x < 0)), float((me.y > 0) - (me.y < 0))}; }

inline Vec3 LerpPingPong(Vec3 from, Vec3 to, float value) { return Lerp(from, to, Lerpers::PingPong(value, 1)); }
constexpr Vec2 LerpComponents(Vec3 me, Vec3 to, Vec2 lerp) {
	return {Lerp(me.x, to.x, lerp.x), Lerp(me.y, to.y, lerp.y)};
}
constexpr float Bot(Vec2 me) { return me.x; }
constexpr float Top(Vec2 me) { return me.y; }
inline float RandomRange(Vec2 me) { return ZELRandoms::RandomRange(me); } // the bounds may come in either order

} // namespace ExtensionsVectors

namespace MathHelpers {

constexpr void swapXY(Vec2& s) { s = {s.y, s.x}; }
constexpr void swapXYNeg(Vec2& s) { s = {-s.y, s.x}; }

} // namespace MathHelpers
