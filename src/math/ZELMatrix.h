#pragma once

#include "engine/base/Math.h"

#include <span>

// 2D rotations, stored as (cosine, sine).
namespace ZELMatrix {

inline Vec2 Create2DMatrix(float degAngle) { return {Cos(degAngle * DEG_TO_RAD), Sin(degAngle * DEG_TO_RAD)}; }
inline Vec2 Create2DMatrix_CW(float degAngle) { return Create2DMatrix(-degAngle); }
constexpr Vec2 Rotate2D(Vec2 mat2x1, Vec2 p) {
	return {mat2x1.x * p.x - mat2x1.y * p.y, mat2x1.y * p.x + mat2x1.x * p.y};
}

// The rotation from one direction to another; 180 degrees about the axis closest to `up` if they are opposite.
Quat GetRotation(Vec3 source, Vec3 dest, Vec3 up);

// From nine values in column-major order.
Mat4 matFromArray(std::span<const double, 9> arr);
Mat4 matFromArray(std::span<const float, 9> arr);

} // namespace ZELMatrix

namespace ExtensionsMatrix {

Quat ToQuaternion(const Mat4& m);

// For the sensors' row-major matrices. Writes x, y, z, w.
void ToQuaternion3(std::span<const double, 9> R, std::span<double, 4> qdOut);

inline Vec3 ExtractTranslationFromMatrix(const Mat4& m) { return Column(m, 3); }
inline Quat ExtractRotationFromMatrix(const Mat4& m) { return LookRotation(Column(m, 2), Column(m, 1)); }
inline Vec3 ExtractScaleFromMatrix(const Mat4& m) {
	return {Length(Column(m, 0)), Length(Column(m, 1)), Length(Column(m, 2))};
}

// Whether two affine transforms are exactly equal.
bool FastEquality3x4(const Mat4& me, const Mat4& to);

} // namespace ExtensionsMatrix
