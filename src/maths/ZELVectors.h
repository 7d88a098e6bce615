#pragma once

#include "engine/base/Math.h"

#include <cmath>

namespace ZELVectors {
// Two directions square to `forward` and to each other.
inline void Forward2RightAndUp3(Vec3 forward, Vec3& up, Vec3& right) {
	const Vec3 u1{forward.x, forward.z, -forward.y}, u2{forward.y, forward.z, forward.x};
	if (std::abs(Dot(forward, u1)) < std::abs(Dot(forward, u2))) {
		right = Normalized(Cross(forward, u1));
		up = Normalized(Cross(forward, right));
	} else {
		up = Normalized(Cross(forward, u2));
		right = Normalized(Cross(forward, up));
	}
}

inline Vec3 PerpendicularVector(Vec3 v) {
	Vec3 up, right;
	Forward2RightAndUp3(v, up, right);
	return right;
}
}
