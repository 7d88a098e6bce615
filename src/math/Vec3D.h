// A double-precision vector.
#pragma once

#include "engine/base/Math.h"

#include <cmath>

struct Vec3D {
	double x = 0, y = 0, z = 0;

	constexpr Vec3D() = default;
	constexpr Vec3D(double x, double y, double z) : x(x), y(y), z(z) {}
	constexpr explicit Vec3D(Vec3 v) : x(v.x), y(v.y), z(v.z) {}
	constexpr explicit operator Vec3() const { return {float(x), float(y), float(z)}; }
	constexpr bool operator==(const Vec3D&) const = default;
};

constexpr Vec3D operator+(Vec3D a, Vec3D b) { return {a.x + b.x, a.y + b.y, a.z + b.z}; }
constexpr Vec3D operator-(Vec3D a, Vec3D b) { return {a.x - b.x, a.y - b.y, a.z - b.z}; }
constexpr Vec3D operator*(Vec3D a, double s) { return {a.x * s, a.y * s, a.z * s}; }
constexpr Vec3D operator/(Vec3D a, double s) { return {a.x / s, a.y / s, a.z / s}; }
constexpr Vec3D& operator+=(Vec3D& a, Vec3D b) { return a = a + b; }
constexpr double Dot(Vec3D a, Vec3D b) { return a.x * b.x + a.y * b.y + a.z * b.z; }
constexpr double SquaredLength(Vec3D v) { return Dot(v, v); }
inline double Length(Vec3D v) { return std::sqrt(SquaredLength(v)); }
inline bool IsFinite(Vec3D v) { return std::isfinite(v.x) && std::isfinite(v.y) && std::isfinite(v.z); }
