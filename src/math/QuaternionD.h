#pragma once

#include "engine/base/Math.h"

#include <string>

// A double-precision rotation, for the sensors. a * b applies b first. It need not be normalized; inverting a zero
// quaternion gives NaN, so check IsValid() first.
struct QuaternionD {
	double x = 0, y = 0, z = 0, w = 1;

	static const QuaternionD identity;

	constexpr QuaternionD() = default;
	constexpr QuaternionD(double x, double y, double z, double w) : x(x), y(y), z(z), w(w) {}
	constexpr QuaternionD(Vec3 vectorPart, double scalarPart)
		: x(vectorPart.x), y(vectorPart.y), z(vectorPart.z), w(scalarPart) {}
	constexpr explicit QuaternionD(Quat q) : x(q.x), y(q.y), z(q.z), w(q.w) {}

	constexpr Quat Eng() const { return {float(x), float(y), float(z), float(w)}; }
	Vec3 eulerAngles() const; // degrees, the inverse of Euler
	bool IsValid() const;     // finite, not all zero, no component above 10
	constexpr double LengthSquared() const { return x * x + y * y + z * z + w * w; }

	constexpr bool operator==(const QuaternionD&) const = default;

	static constexpr double Dot(const QuaternionD& a, const QuaternionD& b) {
		return a.x * b.x + a.y * b.y + a.z * b.z + a.w * b.w;
	}
	static QuaternionD Inverse(const QuaternionD& q);
	static QuaternionD Slerp(const QuaternionD& a, const QuaternionD& b, double amount); // the amount is clamped
	static QuaternionD SlerpUnclamped(const QuaternionD& a, const QuaternionD& b, double amount);
	static QuaternionD Euler(double x, double y, double z); // degrees, in single precision: z first, then x, then y
	static QuaternionD Euler(Vec3 degrees);

	// --- Not called by the game

	double Length() const;
	std::string ToString() const;

	static constexpr QuaternionD Conjugate(const QuaternionD& q) { return {-q.x, -q.y, -q.z, q.w}; }
	static QuaternionD Normalize(const QuaternionD& q);
	static QuaternionD Concatenate(const QuaternionD& first, const QuaternionD& second); // second * first
	static QuaternionD Lerp(const QuaternionD& a, const QuaternionD& b, double amount);  // normalized, shortest arc
	static QuaternionD CreateFromAxisAngle(Vec3 axis, double radians);
	static QuaternionD CreateFromYawPitchRoll(double yaw, double pitch, double roll); // radians
};

constexpr QuaternionD operator+(const QuaternionD& a, const QuaternionD& b) {
	return {a.x + b.x, a.y + b.y, a.z + b.z, a.w + b.w};
}
constexpr QuaternionD operator*(const QuaternionD& q, double s) { return {q.x * s, q.y * s, q.z * s, q.w * s}; }
constexpr QuaternionD operator*(const QuaternionD& a, const QuaternionD& b) {
	return {a.x * b.w + a.w * b.x + (a.y * b.z - a.z * b.y), a.y * b.w + a.w * b.y + (a.z * b.x - a.x * b.z),
			a.z * b.w + a.w * b.z + (a.x * b.y - a.y * b.x), a.w * b.w - (a.z * b.z + (a.x * b.x + a.y * b.y))};
}

// --- Not called by the game

constexpr QuaternionD operator-(const QuaternionD& a, const QuaternionD& b) {
	return {a.x - b.x, a.y - b.y, a.z - b.z, a.w - b.w};
}
constexpr QuaternionD operator-(const QuaternionD& q) { return {-q.x, -q.y, -q.z, -q.w}; }
QuaternionD operator/(const QuaternionD& a, const QuaternionD& b);
Vec3 operator*(const QuaternionD& q, Vec3 v);
