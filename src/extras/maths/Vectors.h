/*
 * Gathers small stateless helpers that extend the namespaces of the shared maths headers: picking
 * and ordering components, projecting onto lines, building a frame around a direction, and turning
 * matrices, quaternions and angles into one another. Callers pass values in and get a new value
 * back, except where minimum and maximum, a frame or the parts of a matrix are written through
 * references. Units differ: CalcEulerAngles gives degrees, EulersFromQuaternion radians. The
 * quaternion conversions expect matrices that turn without scaling.
 */
#pragma once

#include "maths/ExtensionsQuaternion.h"
#include "maths/ExtensionsVectors.h"
#include "maths/Lerpers.h"
#include "maths/QuaternionD.h"
#include "maths/ZELMatrix.h"
#include "maths/ZELVectors.h"
#include "maths/random/ZELRandoms.h"

#include <array>
#include <span>

// Helpers for vectors and rotations that nothing in the game calls yet.

namespace ZELVectors {

// The plain mean, not that of the shorter arc: 350 and 10 give 180.
inline float Center4Angles360(float deg1, float deg2) {
	// fmod keeps the sign of its input, so whole turns are added first until the mean can't be
	// negative: -10 and 30 need one turn, and 20 / 2 + 360 comes out as 10.
	const float turns = std::max(0.0f, std::ceil(-std::min(deg1, deg2) / 360));
	return std::fmod((deg1 + deg2) / 2 + turns * 360, 360.0f);
}
// Gives the pitch and then the yaw, both measured from +z and independent of each other: (1, 0, 1)
// gives (0, 45), while a point straight behind gives 180 for both.
inline Vec2 CalcEulerAngles(Vec3 localPoint) {
	return Vec2{Atan2(localPoint.y, localPoint.z), Atan2(localPoint.x, localPoint.z)} * RAD_TO_DEG;
}
constexpr Vec2 ValueToVector2Spread(float v) { return {-v, v}; }

// Both ends must start from the first point of all: no other moves them both.
constexpr void UpdateMinMax(float value, float& min, float& max) {
	if (value < min)
		min = value;
	else if (value > max)
		max = value;
}
// Works by component, so the ends become the corners of a box and needn't be points that were
// passed in.
constexpr void UpdateMinMax(Vec2 p1, Vec2& min, Vec2& max) {
	UpdateMinMax(p1.x, min.x, max.x);
	UpdateMinMax(p1.y, min.y, max.y);
}
constexpr void UpdateMinMax(Vec3 p1, Vec3& min, Vec3& max) {
	UpdateMinMax(p1.x, min.x, max.x);
	UpdateMinMax(p1.y, min.y, max.y);
	UpdateMinMax(p1.z, min.z, max.z);
}

// Another frame around `forward`, whose up is as upright as it can be.
inline void Forward2RightAndUp(Vec3 forward, Vec3& up, Vec3& right) {
	// Expects a forward of length 1; the test for the exact vertical below relies on it.
	const Vec3 size = ExtensionsVectors::Abs(forward);
	if (size.y >= size.x && size.y >= size.z) {
		up = Vec3::Forward;
		right = Vec3::Right;
		// Straight up or down, a horizontal vector square to forward can't be derived from it, so
		// the fixed axes stay.
		if (size.y == 1) return;
		// The innermost vector is already square to forward, so two crosses just reverse it, to
		// the direction of (z, 0, -x).
		right = Normalized(Cross(forward, Normalized(Cross(forward, Normalized(Vec3{-forward.z, 0, forward.x})))));
	} else {
		// Crossing with a point above forward gives the same horizontal direction: (0, 0, 1) has
		// its right at (1, 0, 0) and its up at (0, 1, 0).
		right = -Normalized(Cross(forward, Normalized(Vec3{forward.x, 1, forward.z})));
	}
	up = Normalized(Cross(forward, right));
}

}

namespace ExtensionsVectors {

constexpr Vec4 ToVector4FromXY(Vec2 me, float zValue, float wValue) { return {me.x, me.y, zValue, wValue}; }
// A quarter turn clockwise in the plane that keeps z: (0, 1, z) becomes (1, 0, z).
constexpr Vec3 RightXY(Vec3 vec) { return {vec.y, -vec.x, vec.z}; }
// Drops the z of the input and returns 0 there.
constexpr Vec3 AddXY(Vec3 me, Vec2 val) { return {me.x + val.x, me.y + val.y, 0}; }
constexpr Vec3 AddXY(Vec3 me, float val) { return AddXY(me, {val, val}); }
constexpr Vec3 Pow(Vec3 me) { return Scale(me, me); }
constexpr float ComponentsSummed(Vec3 me) { return me.x + me.y + me.z; }
// Compares signed values, not sizes: (-3, 1) keeps the 1. A tie keeps y, here and in the next one.
constexpr Vec2 KeepBiggestComponent(Vec2 me) { return me.x > me.y ? Vec2{me.x, 0} : Vec2{0, me.y}; }
constexpr Vec2 KeepSmallestComponent(Vec2 me) { return me.x < me.y ? Vec2{me.x, 0} : Vec2{0, me.y}; }
constexpr Vec2 SwapXY(Vec2 me) { return {me.y, me.x}; }
constexpr Vec2 Order_XY_MinMax(Vec2 me) { return me.x > me.y ? SwapXY(me) : me; }
constexpr Vec2 Order_XY_MaxMin(Vec2 me) { return me.x < me.y ? SwapXY(me) : me; }
constexpr Vec2 FlipX(Vec2 me) { return {-me.x, me.y}; }
constexpr Vec2 FlipY(Vec2 me) { return {me.x, -me.y}; }
// Zero counts as positive, so the result can serve as a factor without wiping out a component.
constexpr Vec2 Sign(Vec2 me) { return {me.x < 0 ? -1.0f : 1.0f, me.y < 0 ? -1.0f : 1.0f}; }
constexpr Vec2 Sign_ZeroIsZero(Vec2 me) { return {float((me.x > 0) - (me.x < 0)), float((me.y > 0) - (me.y < 0))}; }

// The flag must be true just for an axis of length 1, since the length enters twice: for the axis
// (2, 0, 0) and the point (3, 4, 0), false gives (3, 0, 0) and true gives (12, 0, 0).
inline Vec3 NearestPointOnAxis(Vec3 axisDirection, Vec3 testPoint, bool isNormalized) {
	const Vec3 axis = isNormalized ? axisDirection : Normalized(axisDirection);
	return axis * Dot(testPoint, axis);
}
inline Vec3 NearestPointOnLine(Vec3 lineDirection, Vec3 linePos, Vec3 testPoint, bool isNormalized) {
	return linePos + NearestPointOnAxis(lineDirection, testPoint - linePos, isNormalized);
}
inline float DirectionDotLerped(Vec3 me, Vec3 closerWpos, Vec3 distantWpos, float clipDotValue) {
	return Lerpers::Inverse_Clamp(clipDotValue, 1.0f, DirectionDot(me, closerWpos, distantWpos));
}
inline Vec3 LerpPingPong(Vec3 from, Vec3 to, float value) { return Lerp(from, to, Lerpers::PingPong(value, 1)); }
inline Mat4 TranslationMatrix(Vec3 offset) { return Trs(offset, Quat(), Vec3::One); }
// x and y move by shares of their own; z is ignored.
constexpr Vec2 LerpComponents(Vec3 me, Vec3 to, Vec2 lerp) {
	return {Lerp(me.x, to.x, lerp.x), Lerp(me.y, to.y, lerp.y)};
}
// Reads a pair as (low, high), the order that Order_XY_MinMax makes.
constexpr float Bot(Vec2 me) { return me.x; }
constexpr float Top(Vec2 me) { return me.y; }
inline float RandomRange(Vec2 me) { return ZELRandoms::RandomRange(me); } // the ends in any order

}

namespace ExtensionsMatrix {

inline Vec3 ExtractScaleFromMatrix2(const Mat4& m) { // by rows
	// Rows mix the axes when an uneven scale is followed by a turn: a scale of (2, 1, 1) and a
	// quarter turn about z give (1, 2, 1).
	const auto row = [&](int i) { return Length(Vec3{m(i, 0), m(i, 1), m(i, 2)}); };
	return {row(0), row(1), row(2)};
}

inline void DecomposeMatrix(const Mat4& matrix, Vec3& localPosition, Quat& localRotation, Vec3& localScale) {
	localPosition = ExtractTranslationFromMatrix(matrix);
	localRotation = ExtractRotationFromMatrix(matrix);
	localScale = ExtractScaleFromMatrix(matrix);
}

inline Quat ToQuaternion3(const Mat4& m) { // the opposite turn
	double rows[9], turn[4];
	for (int i = 0; i < 9; i++) rows[i] = m(i / 3, i % 3);
	ToQuaternion3(rows, turn);
	return {float(turn[0]), float(turn[1]), float(turn[2]), float(turn[3])};
}

// Other ways to the same answer: by the signs of the parts, and by the trace alone, which half turns defeat.
inline Quat ToQuaternion2(const Mat4& m) {
	// For a pure rotation, 1 + sum is four times the square of a component, and rounding may push
	// it below 0, hence the max. The sign comes from the difference of two mirrored cells; w is
	// taken as positive, since a quaternion and its negative mean the same turn.
	const auto part = [](float sum, float sign) { return std::copysign(Sqrt(std::max(0.0f, 1 + sum)) / 2, sign); };
	const float x = m(0, 0), y = m(1, 1), z = m(2, 2);
	return {part(x - y - z, m(2, 1) - m(1, 2)), part(y - x - z, m(0, 2) - m(2, 0)), part(z - x - y, m(1, 0) - m(0, 1)),
			part(x + y + z, 1)};
}
inline Quat ToQuaternion5(const Mat4& m) {
	// The floor keeps w at 0.0005 or more, so the divisions by 4w can't meet a zero.
	const float w = Sqrt(std::max(1e-6f, 1 + m(0, 0) + m(1, 1) + m(2, 2))) / 2;
	return {(m(2, 1) - m(1, 2)) / (4 * w), (m(0, 2) - m(2, 0)) / (4 * w), (m(1, 0) - m(0, 1)) / (4 * w), w};
}

}

namespace ZELQuaternions {

inline Quat RotationX(float angle) { return Euler({angle, 0, 0}); }
inline Quat RotationY(float angle) { return Euler({0, angle, 0}); }
inline Quat RotationZ(float angle) { return Euler({0, 0, angle}); }
inline Quat RotationXYZ(float x, float y, float z) { return Euler({x, y, z}); }
inline Quat Random() { return Euler(ZELRandoms::RandomVector3(180)); }

// Radians, in an order of its own: x, then the tilt, then the heading.
inline Vec3 EulersFromQuaternion(Quat q) {
	// Rounding can carry the sine slightly past 1, where asin would give NaN. The tilt turns about
	// z and the heading about y, so a quarter turn about y gives (0, 0, 1.571).
	const float tilt = Clamp(2 * (q.x * q.y + q.w * q.z), -1, 1);
	return {Atan2(2 * (q.w * q.x - q.y * q.z), 1 - 2 * (q.x * q.x + q.z * q.z)), std::asin(tilt),
			Atan2(2 * (q.w * q.y - q.x * q.z), 1 - 2 * (q.y * q.y + q.z * q.z))};
}

// As the sensors tell a turn: its axis by the sine of half the angle, maybe with the cosine behind. Gives w, x, y, z.
inline std::array<float, 4> QuaternionFromVector(std::span<const float> rv) {
	// Without a fourth value the cosine follows from the unit length and is taken as positive: (0,
	// 0.6, 0) gives w = 0.8. The span must hold at least three values.
	const float w = rv.size() > 3 ? rv[3] : Sqrt(std::max(0.0f, 1 - rv[0] * rv[0] - rv[1] * rv[1] - rv[2] * rv[2]));
	return {w, rv[0], rv[1], rv[2]};
}
inline Mat4 Quaternion2Matrix(Quat pq) { return Trs({}, Inverse(pq), Vec3::One); } // that of the opposite turn

}

namespace ExtensionsQuaternion {

// The turn that, multiplied on the right of `me`, gives `to`; swapping the factors would express
// it in another frame.
inline QuaternionD RotationToOther(const QuaternionD& me, const QuaternionD& to) {
	return QuaternionD::Inverse(me) * to;
}
inline QuaternionD RotationOpposite(const QuaternionD& me) { return RotationToOther(me, QuaternionD::identity); }

// Rough means.
inline Quat Average(Quat me, Quat q1) { return Slerp(me, q1, 0.5f) * Slerp(Quat(), q1, 0.5f); }
inline Quat Average(Quat me, Quat q1, Quat q2) {
	return Slerp(me, q1, 0.333f) * Slerp(Quat(), q1, 0.333f) * Slerp(Quat(), q2, 0.333f);
}
inline Quat Average(Quat me, Quat q1, Quat q2, Quat q3) {
	return Slerp(me, q1, 0.25f) * Slerp(Quat(), q1, 0.25f) * Slerp(Quat(), q2, 0.25f) * Slerp(Quat(), q3, 0.25f);
}

}
