// Products and rotation matrices of scalar-first quaternions.
#pragma once

namespace KeshQuaternionSimple {
constexpr int X = 0, Y = 1, Z = 2; // matrix indices

struct fquaternion {
	double q0 = 0;                 // the scalar part
	double q1 = 0, q2 = 0, q3 = 0; // the vector part
	bool operator==(const fquaternion&) const = default;
};

// The Hamilton product.
constexpr fquaternion qAxB(const fquaternion& a, const fquaternion& b) {
	return {
		a.q0 * b.q0 - a.q1 * b.q1 - a.q2 * b.q2 - a.q3 * b.q3, a.q0 * b.q1 + a.q1 * b.q0 + a.q2 * b.q3 - a.q3 * b.q2,
		a.q0 * b.q2 - a.q1 * b.q3 + a.q2 * b.q0 + a.q3 * b.q1, a.q0 * b.q3 + a.q1 * b.q2 - a.q2 * b.q1 + a.q3 * b.q0};
}

// The conjugate of a, times b.
constexpr fquaternion qconjgAxB(const fquaternion& a, const fquaternion& b) {
	return qAxB({a.q0, -a.q1, -a.q2, -a.q3}, b);
}

// Fills R[row][column] from a unit quaternion. The rows are the rotated axes, so R maps into the rotated frame.
constexpr void fRotationMatrixFromQuaternion(double (&R)[3][3], const fquaternion& q) {
	const auto [w, x, y, z] = q;
	R[X][X] = 2 * (w * w + x * x) - 1;
	R[X][Y] = 2 * (x * y + w * z);
	R[X][Z] = 2 * (x * z - w * y);
	R[Y][X] = 2 * (x * y - w * z);
	R[Y][Y] = 2 * (w * w + y * y) - 1;
	R[Y][Z] = 2 * (y * z + w * x);
	R[Z][X] = 2 * (x * z + w * y);
	R[Z][Y] = 2 * (y * z - w * x);
	R[Z][Z] = 2 * (w * w + z * z) - 1;
}
} // namespace KeshQuaternionSimple
