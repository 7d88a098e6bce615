#pragma once

#include "maths/ZELMathf.h"

// Four numbers that authored set-ups hand to the level and to the enemies.
struct Int4 {
	int x = 0, y = 0, z = 0, w = 0;

	bool operator==(const Int4&) const = default;
	int64_t sqrMagnitudeLong() const { return DotLong(*this, *this); }
	bool IsZero() const { return *this == Int4(); }

	static int64_t DotLong(Int4 a, Int4 b) {
		return int64_t(a.x) * b.x + int64_t(a.y) * b.y + int64_t(a.z) * b.z + int64_t(a.w) * b.w;
	}
};

constexpr Int4 operator+(Int4 a, Int4 b) { return {a.x + b.x, a.y + b.y, a.z + b.z, a.w + b.w}; }
constexpr Int4 operator-(Int4 a, Int4 b) { return {a.x - b.x, a.y - b.y, a.z - b.z, a.w - b.w}; }
constexpr Int4 operator*(Int4 a, int multiplier) {
	return {a.x * multiplier, a.y * multiplier, a.z * multiplier, a.w * multiplier};
}
