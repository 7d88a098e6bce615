#pragma once

#include "engine/base/Math.h"

#include <algorithm>

namespace ExtensionsVectors {

constexpr Vec2 ToVector2XY(Vec3 v) { return {v.x, v.y}; }
constexpr Vec3 ToVector3XY(Vec2 v, float zValue) { return {v.x, v.y, zValue}; }
constexpr Vec4 ToVector4(Vec3 me, float wValue) { return {me.x, me.y, me.z, wValue}; }

constexpr Vec3 Abs(Vec3 v) { return Max(v, -v); } // per component

constexpr bool IsInsideMinMaxBox(Vec3 p, Vec3 min, Vec3 max) {
	return min.x <= p.x && p.x <= max.x && min.y <= p.y && p.y <= max.y && min.z <= p.z && p.z <= max.z;
}

// Subtracts the offset, then rotates, then scales.
inline Vec3 RealignPoint(Vec3 me, Vec3 posOffset, Quat rotOffset, float scale) {
	return rotOffset * (me - posOffset) * scale;
}
inline Vec2 RealignPoint(Vec2 me, Vec2 posOffset, Quat rotOffset, float scale) {
	return ToVector2XY(RealignPoint(ToVector3XY(me, 0), ToVector3XY(posOffset, 0), rotOffset, scale));
}

// 1 when, seen from `me`, the distant point is exactly behind the closer one.
inline float DirectionDot(Vec3 me, Vec3 closerWpos, Vec3 distantWpos) {
	return Dot(Normalized(distantWpos - me), Normalized(distantWpos - closerWpos));
}

constexpr float LerpRange(Vec2 me, float lerp) { return Lerp(me.x, me.y, lerp); } // from x to y

// --- Not called by the game

constexpr Vec2 ToVector2XY(Vec4 v) { return {v.x, v.y}; }
constexpr Vec2 ToVector2XZ(Vec3 v) { return {v.x, v.z}; }
constexpr Vec3 ToVector3XZ(Vec2 v, float yValue) { return {v.x, yValue, v.y}; }
constexpr Vec3 ToVector3XYZ(Vec4 v) { return {v.x, v.y, v.z}; }

// Per component.
constexpr Vec2 Mult(Vec2 me, Vec2 with) { return {me.x * with.x, me.y * with.y}; }
constexpr Vec3 Mult(Vec3 me, Vec3 with) { return Scale(me, with); }
constexpr Vec2 Div(Vec2 me, Vec2 with) { return {me.x / with.x, me.y / with.y}; }
constexpr Vec2 LerpComponents(Vec2 me, Vec2 to, Vec2 lerp) {
	return {Lerp(me.x, to.x, lerp.x), Lerp(me.y, to.y, lerp.y)};
}
constexpr Vec3 LerpComponents(Vec3 me, Vec3 to, Vec3 lerp) {
	return {Lerp(me.x, to.x, lerp.x), Lerp(me.y, to.y, lerp.y), Lerp(me.z, to.z, lerp.z)};
}

constexpr float SmallestComponent(Vec3 me) { return std::min(me.x, std::min(me.y, me.z)); }
constexpr float MaxValue(Vec3 me) { return std::max(me.x, std::max(me.y, me.z)); }

// A vector as the range from x to y.
constexpr float Width(Vec2 me) { return me.y - me.x; }
constexpr bool HasPointInside(Vec2 me, float point) { return me.x <= point && point <= me.y; }
constexpr bool FitsRegionInside(Vec2 me, Vec2 smaller) { return me.x <= smaller.x && me.y >= smaller.y; }
constexpr bool IsRegionOutside(Vec2 me, Vec2 smaller) { return smaller.y < me.x || me.y < smaller.x; }
constexpr float LerpRangeUnclamped(Vec2 me, float lerp) { return me.x + (me.y - me.x) * lerp; }

} // namespace ExtensionsVectors
