#include "engine/base/Math.h"

#include <algorithm>
#include <cmath>

const Vec3 Vec3::Right{1, 0, 0};
const Vec3 Vec3::Up{0, 1, 0};
const Vec3 Vec3::Forward{0, 0, 1};
const Vec3 Vec3::One{1, 1, 1};

int32_t ToInt(double v) {
	constexpr double LIMIT = 9223372036854775808.0;
	if (!(v > -LIMIT && v < LIMIT)) return 0;
	return int32_t(uint32_t(int64_t(v)));
}

float Sin(float radians) { return float(std::sin(double(radians))); }
float Cos(float radians) { return float(std::cos(double(radians))); }
float Tan(float radians) { return float(std::tan(double(radians))); }
float Acos(float v) { return float(std::acos(std::clamp(double(v), -1.0, 1.0))); }
float Atan2(float y, float x) { return float(std::atan2(double(y), double(x))); }
float Pow(float base, float exponent) { return float(std::pow(double(base), double(exponent))); }
float Sqrt(float v) { return std::sqrt(v); }

float Length(Vec2 v) { return std::sqrt(SquaredLength(v)); }
float Length(Vec3 v) { return std::sqrt(SquaredLength(v)); }
float Distance(Vec2 a, Vec2 b) { return Length(a - b); }
float Distance(Vec3 a, Vec3 b) { return Length(a - b); }

Vec2 Normalized(Vec2 v) {
	const float length = Length(v);
	return length > 1e-5f ? v / length : Vec2();
}

Vec3 Normalized(Vec3 v) {
	const float length = Length(v);
	return length > 1e-5f ? v / length : Vec3();
}

float AngleBetween(Vec3 a, Vec3 b) {
	const double lengths = std::sqrt(double(SquaredLength(a)) * double(SquaredLength(b)));
	return lengths < 1e-15 ? 0 : Acos(float(Dot(a, b) / lengths)) * RAD_TO_DEG;
}

Color32 ToColor32(Color c) {
	const auto byte = [](float v) { return uint8_t(ToInt(std::nearbyint(Clamp01(v) * 255))); };
	return {byte(c.r), byte(c.g), byte(c.b), byte(c.a)};
}

Color ToColor(Color32 c) { return {c.r / 255.0f, c.g / 255.0f, c.b / 255.0f, c.a / 255.0f}; }

Vec3 Bounds::Min() const { return center - extents; }
Vec3 Bounds::Max() const { return center + extents; }
void Bounds::Include(Vec3 point) { *this = FromMinMax(::Min(Min(), point), ::Max(Max(), point)); }
Bounds Bounds::FromMinMax(Vec3 min, Vec3 max) { return {(min + max) * 0.5f, (max - min) * 0.5f}; }

Plane Plane::FromPoints(Vec3 a, Vec3 b, Vec3 c) { return FromPoint(Normalized(Cross(b - a, c - a)), a); }
Plane Plane::FromPoint(Vec3 normal, Vec3 point) { return {normal, -Dot(normal, point)}; }
float Plane::Distance(Vec3 point) const { return Dot(normal, point) + d; }

Quat operator*(Quat a, Quat b) {
	return {a.w * b.x + a.x * b.w + a.y * b.z - a.z * b.y, a.w * b.y + a.y * b.w + a.z * b.x - a.x * b.z,
			a.w * b.z + a.z * b.w + a.x * b.y - a.y * b.x, a.w * b.w - a.x * b.x - a.y * b.y - a.z * b.z};
}

Vec3 operator*(Quat q, Vec3 v) {
	const Vec3 axis{q.x, q.y, q.z};
	const Vec3 t = Cross(axis, v) * 2;
	return v + t * q.w + Cross(axis, t);
}

bool Near(Quat a, Quat b) { return std::fabs(Dot(a, b)) > 0.999999f; }

Quat Normalized(Quat q) {
	const float length = std::sqrt(Dot(q, q));
	return length > 1e-5f ? Quat{q.x / length, q.y / length, q.z / length, q.w / length} : Quat();
}

Quat Inverse(Quat q) {
	const float squared = Dot(q, q);
	if (squared < 1e-20f) return {0, 0, 0, 0};
	return {-q.x / squared, -q.y / squared, -q.z / squared, q.w / squared};
}

Quat Euler(Vec3 degrees) {
	const Vec3 half = degrees * (0.5f * DEG_TO_RAD);
	return Quat{0, Sin(half.y), 0, Cos(half.y)} *
		   (Quat{Sin(half.x), 0, 0, Cos(half.x)} * Quat{0, 0, Sin(half.z), Cos(half.z)});
}

Vec3 ToEuler(Quat q) {
	const double squared = double(q.x) * q.x + double(q.y) * q.y + double(q.z) * q.z + double(q.w) * q.w;
	if (squared < 1e-20) return {};
	const double s = 2 / squared, x = q.x, y = q.y, z = q.z, w = q.w;
	const double sinX = -s * (y * z - x * w);
	double pitch, yaw, roll = 0;
	if (std::fabs(sinX) > 0.9999999) { // gimbal lock: yaw and roll rotate about the same axis
		pitch = sinX > 0 ? 90 : -90;
		yaw = std::atan2(-s * (x * z - y * w), 1 - s * (y * y + z * z)) * 57.29577951308232;
	} else {
		pitch = std::asin(sinX) * 57.29577951308232;
		yaw = std::atan2(s * (x * z + y * w), 1 - s * (x * x + y * y)) * 57.29577951308232;
		roll = std::atan2(s * (x * y + z * w), 1 - s * (x * x + z * z)) * 57.29577951308232;
	}
	const auto turn = [](double degrees) {
		return float(degrees < -0.005729578 ? degrees + 360 : degrees > 359.99426 ? degrees - 360 : degrees);
	};
	return {turn(pitch), turn(yaw), turn(roll)};
}

Quat AngleAxis(float degrees, Vec3 axis) {
	const Vec3 unit = Normalized(axis);
	const float half = degrees * 0.5f * DEG_TO_RAD, sine = Sin(half);
	return Same(unit, {}) ? Quat() : Quat{unit.x * sine, unit.y * sine, unit.z * sine, Cos(half)};
}

static Quat FromAxes(Vec3 right, Vec3 up, Vec3 forward) {
	const float trace = right.x + up.y + forward.z;
	if (trace > 0) {
		const float s = std::sqrt(trace + 1) * 2;
		return {(up.z - forward.y) / s, (forward.x - right.z) / s, (right.y - up.x) / s, s / 4};
	}
	if (right.x >= up.y && right.x >= forward.z) {
		const float s = std::sqrt(1 + right.x - up.y - forward.z) * 2;
		return {s / 4, (right.y + up.x) / s, (forward.x + right.z) / s, (up.z - forward.y) / s};
	}
	if (up.y > forward.z) {
		const float s = std::sqrt(1 + up.y - right.x - forward.z) * 2;
		return {(right.y + up.x) / s, s / 4, (up.z + forward.y) / s, (forward.x - right.z) / s};
	}
	const float s = std::sqrt(1 + forward.z - right.x - up.y) * 2;
	return {(forward.x + right.z) / s, (up.z + forward.y) / s, s / 4, (right.y - up.x) / s};
}

Quat LookRotation(Vec3 forward, Vec3 up) {
	const Vec3 ahead = Normalized(forward);
	if (Same(ahead, {})) return {};
	const Vec3 right = Normalized(Cross(up, ahead));
	if (Same(right, {})) return FromTo(Vec3::Forward, ahead);
	return FromAxes(right, Cross(ahead, right), ahead);
}

Quat FromTo(Vec3 from, Vec3 to) {
	const Vec3 a = Normalized(from), b = Normalized(to);
	if (Same(a, {}) || Same(b, {})) return {};
	const float cosine = Dot(a, b);
	if (cosine < -0.999999f) {
		const Vec3 side = Cross(std::fabs(a.y) < 0.9f ? Vec3::Up : Vec3::Right, a);
		return AngleAxis(180, side);
	}
	const Vec3 axis = Cross(a, b);
	return Normalized(Quat{axis.x, axis.y, axis.z, 1 + cosine});
}

Quat Slerp(Quat a, Quat b, float t) {
	t = Clamp01(t);
	float cosine = Dot(a, b);
	if (cosine < 0) {
		b = {-b.x, -b.y, -b.z, -b.w};
		cosine = -cosine;
	}
	float partA = 1 - t, partB = t;
	if (cosine < 0.9995f) {
		const float angle = Acos(cosine), sine = Sin(angle);
		partA = Sin(partA * angle) / sine;
		partB = Sin(partB * angle) / sine;
	}
	return Normalized(Quat{a.x * partA + b.x * partB, a.y * partA + b.y * partB, a.z * partA + b.z * partB,
						   a.w * partA + b.w * partB});
}

Quat NlerpUnclamped(Quat a, Quat b, float t) {
	const float partA = 1 - t, partB = Dot(a, b) < 0 ? -t : t;
	return Normalized(Quat{a.x * partA + b.x * partB, a.y * partA + b.y * partB, a.z * partA + b.z * partB,
						   a.w * partA + b.w * partB});
}

Quat RotateTowards(Quat from, Quat to, float maxDegrees) {
	const float angle = AngleBetween(from, to);
	return angle <= 0 ? to : Slerp(from, to, maxDegrees / angle);
}

float AngleBetween(Quat a, Quat b) {
	const float cosine = std::fabs(Dot(a, b));
	return cosine > 0.999999f ? 0 : Acos(cosine) * 2 * RAD_TO_DEG;
}

Mat4 operator*(const Mat4& a, const Mat4& b) {
	Mat4 product;
	for (int column = 0; column < 4; column++)
		for (int row = 0; row < 4; row++)
			product.m[column][row] = a.m[0][row] * b.m[column][0] + a.m[1][row] * b.m[column][1] +
									 a.m[2][row] * b.m[column][2] + a.m[3][row] * b.m[column][3];
	return product;
}

Vec4 operator*(const Mat4& m, Vec4 v) {
	const auto row = [&](int i) { return m(i, 0) * v.x + m(i, 1) * v.y + m(i, 2) * v.z + m(i, 3) * v.w; };
	return {row(0), row(1), row(2), row(3)};
}

Mat4 Trs(Vec3 position, Quat rotation, Vec3 scale) {
	const Quat q = rotation;
	const float xx = q.x * q.x * 2, yy = q.y * q.y * 2, zz = q.z * q.z * 2;
	const float xy = q.x * q.y * 2, xz = q.x * q.z * 2, yz = q.y * q.z * 2;
	const float wx = q.w * q.x * 2, wy = q.w * q.y * 2, wz = q.w * q.z * 2;
	Mat4 m;
	const auto set = [&](int column, Vec3 v) {
		m.m[column][0] = v.x;
		m.m[column][1] = v.y;
		m.m[column][2] = v.z;
	};
	set(0, Vec3{1 - yy - zz, xy + wz, xz - wy} * scale.x);
	set(1, Vec3{xy - wz, 1 - xx - zz, yz + wx} * scale.y);
	set(2, Vec3{xz + wy, yz - wx, 1 - xx - yy} * scale.z);
	set(3, position);
	return m;
}

Mat4 Inverse(const Mat4& source) {
	// Gauss-Jordan with partial pivoting, in double: distant views and close near planes need the precision.
	double a[4][8] = {};
	for (int row = 0; row < 4; row++) {
		for (int column = 0; column < 4; column++) a[row][column] = source(row, column);
		a[row][4 + row] = 1;
	}
	for (int column = 0; column < 4; column++) {
		int pivot = column;
		for (int row = column + 1; row < 4; row++)
			if (std::fabs(a[row][column]) > std::fabs(a[pivot][column])) pivot = row;
		if (std::fabs(a[pivot][column]) < 1e-30) return Mat4{{{0, 0, 0, 0}, {0, 0, 0, 0}, {0, 0, 0, 0}, {0, 0, 0, 0}}};
		std::swap(a[pivot], a[column]);
		const double scale = 1 / a[column][column];
		for (double& v : a[column]) v *= scale;
		for (int row = 0; row < 4; row++) {
			if (row == column) continue;
			const double factor = a[row][column];
			for (int i = 0; i < 8; i++) a[row][i] -= factor * a[column][i];
		}
	}
	Mat4 inverse;
	for (int row = 0; row < 4; row++)
		for (int column = 0; column < 4; column++) inverse(row, column) = float(a[row][4 + column]);
	return inverse;
}

Vec3 TransformPoint(const Mat4& m, Vec3 p) { return TransformVector(m, p) + Column(m, 3); }
Vec3 TransformVector(const Mat4& m, Vec3 v) { return Column(m, 0) * v.x + Column(m, 1) * v.y + Column(m, 2) * v.z; }
