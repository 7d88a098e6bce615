#pragma once

#include "engine/base/Math.h"

#include <span>

// Turns of the plane, stored as (cosine, sine).
namespace ZELMatrix {

inline Vec2 Create2DMatrix(float degAngle) { return {Cos(degAngle * DEG_TO_RAD), Sin(degAngle * DEG_TO_RAD)}; }
inline Vec2 Create2DMatrix_CW(float degAngle) { return Create2DMatrix(-degAngle); }
constexpr Vec2 Rotate2D(Vec2 mat2x1, Vec2 p) {
	return {mat2x1.x * p.x - mat2x1.y * p.y, mat2x1.y * p.x + mat2x1.x * p.y};
}

// The turn from one unit vector to another; opposite ones take half a turn about `up`.
Quat GetRotation(Vec3 source, Vec3 dest, Vec3 up);

// From nine numbers, column after column.
Mat4 matFromArray(std::span<const double, 9> arr);
Mat4 matFromArray(std::span<const float, 9> arr);

}

namespace ExtensionsMatrix {

Quat ToQuaternion(const Mat4& m);

// Reads the matrix the other way round, as the sensors store it: row after row, giving x, y, z, w.
void ToQuaternion3(std::span<const double, 9> R, std::span<double, 4> qdOut);

inline Vec3 ExtractTranslationFromMatrix(const Mat4& m) { return Column(m, 3); }
inline Quat ExtractRotationFromMatrix(const Mat4& m) { return LookRotation(Column(m, 2), Column(m, 1)); }
inline Vec3 ExtractScaleFromMatrix(const Mat4& m) {
	return {Length(Column(m, 0)), Length(Column(m, 1)), Length(Column(m, 2))};
}

// Whether two placements are the same to the bit.
bool FastEquality3x4(const Mat4& me, const Mat4& to);

}
