#include "math/QuaternionD.h"

#include <cmath>
#include <cstdio>

const QuaternionD QuaternionD::identity;

Vec3 QuaternionD::eulerAngles() const { return ToEuler(Eng()); }

bool QuaternionD::IsValid() const {
	constexpr double LIMIT = 10;
	for (double component : {x, y, z, w})
		if (!(std::abs(component) <= LIMIT)) return false; // also rejects NaN
	return x != 0 || y != 0 || z != 0 || w != 0;
}

double QuaternionD::Length() const { return std::sqrt(LengthSquared()); }

std::string QuaternionD::ToString() const {
	char text[128];
	const int length = std::snprintf(text, sizeof text, "{X:%.4f Y:%.4f Z:%.4f W:%.4f}", x, y, z, w);
	return {text, std::size_t(length) < sizeof text ? std::size_t(length) : sizeof text - 1};
}

QuaternionD QuaternionD::Inverse(const QuaternionD& q) {
	const double squared = q.LengthSquared();
	return {-q.x / squared, -q.y / squared, -q.z / squared, q.w / squared};
}

QuaternionD QuaternionD::Normalize(const QuaternionD& q) {
	const double length = q.Length();
	return {q.x / length, q.y / length, q.z / length, q.w / length};
}

QuaternionD QuaternionD::Concatenate(const QuaternionD& first, const QuaternionD& second) { return second * first; }

QuaternionD QuaternionD::Lerp(const QuaternionD& a, const QuaternionD& b, double amount) {
	return Normalize(a * (1 - amount) + b * (Dot(a, b) >= 0 ? amount : -amount));
}

QuaternionD QuaternionD::Slerp(const QuaternionD& a, const QuaternionD& b, double amount) {
	return SlerpUnclamped(a, b, amount < 0 ? 0 : amount > 1 ? 1 : amount);
}

QuaternionD QuaternionD::SlerpUnclamped(const QuaternionD& a, const QuaternionD& b, double amount) {
	constexpr double PRACTICALLY_EQUAL = 0.999999;
	const double dot = Dot(a, b);
	double fromA = 1 - amount, fromB = amount;
	if (std::abs(dot) <= PRACTICALLY_EQUAL) {
		const double angle = std::acos(std::abs(dot)), sine = std::sin(angle);
		fromA = std::sin((1 - amount) * angle) / sine;
		fromB = std::sin(amount * angle) / sine;
	}
	return a * fromA + b * (dot < 0 ? -fromB : fromB);
}

QuaternionD QuaternionD::CreateFromAxisAngle(Vec3 axis, double radians) {
	const double sine = std::sin(radians / 2);
	return {axis.x * sine, axis.y * sine, axis.z * sine, std::cos(radians / 2)};
}

QuaternionD QuaternionD::CreateFromYawPitchRoll(double yaw, double pitch, double roll) {
	return CreateFromAxisAngle({0, 1, 0}, yaw) * CreateFromAxisAngle({1, 0, 0}, pitch) *
		   CreateFromAxisAngle({0, 0, 1}, roll);
}

QuaternionD QuaternionD::Euler(double x, double y, double z) { return Euler(Vec3{float(x), float(y), float(z)}); }
QuaternionD QuaternionD::Euler(Vec3 degrees) { return QuaternionD(::Euler(degrees)); }

QuaternionD operator/(const QuaternionD& a, const QuaternionD& b) { return a * QuaternionD::Inverse(b); }

Vec3 operator*(const QuaternionD& q, Vec3 v) {
	const double xx = q.x * q.x, yy = q.y * q.y, zz = q.z * q.z, ww = q.w * q.w;
	const double xy = q.x * q.y, xz = q.x * q.z, yz = q.y * q.z, wx = q.w * q.x, wy = q.w * q.y, wz = q.w * q.z;
	return {float((ww + xx - yy - zz) * v.x + 2 * (xy - wz) * v.y + 2 * (xz + wy) * v.z),
			float(2 * (xy + wz) * v.x + (ww - xx + yy - zz) * v.y + 2 * (yz - wx) * v.z),
			float(2 * (xz - wy) * v.x + 2 * (yz + wx) * v.y + (ww - xx - yy + zz) * v.z)};
}
