#pragma once

#include "core/containers/Strings.h"

#include <algorithm>

// Four integers, used as parameters of level patterns and enemies.
struct Int4 {
	int x = 0, y = 0, z = 0, w = 0;

	bool operator==(const Int4&) const = default;

	// --- Not called by the game

	int64_t sqrMagnitudeLong() const { return DotLong(*this, *this); }
	int sqrMagnitude() const { return int(sqrMagnitudeLong()); } // wraps on overflow, like Dot
	bool IsZero() const { return *this == Int4(); }
	int GetHashCode() const {
		return int(uint32_t(x) * 49157 + uint32_t(y) * 98317 + uint32_t(z) * 1231 + uint32_t(w) * 3959);
	}
	std::string ToString() const { return STR::Fast("(", x, ", ", y, ", ", z, ", ", w, ")"); }

	static int64_t DotLong(Int4 a, Int4 b) {
		return int64_t(a.x) * b.x + int64_t(a.y) * b.y + int64_t(a.z) * b.z + int64_t(a.w) * b.w;
	}
	static int Dot(Int4 a, Int4 b) { return int(DotLong(a, b)); }
	static Int4 Min(Int4 a, Int4 b) {
		return {std::min(a.x, b.x), std::min(a.y, b.y), std::min(a.z, b.z), std::min(a.w, b.w)};
	}
	static Int4 Max(Int4 a, Int4 b) {
		return {std::max(a.x, b.x), std::max(a.y, b.y), std::max(a.z, b.z), std::max(a.w, b.w)};
	}
};

// --- Not called by the game

constexpr Int4 operator+(Int4 a, Int4 b) { return {a.x + b.x, a.y + b.y, a.z + b.z, a.w + b.w}; }
constexpr Int4 operator-(Int4 a, Int4 b) { return {a.x - b.x, a.y - b.y, a.z - b.z, a.w - b.w}; }
constexpr Int4 operator*(Int4 a, int multiplier) {
	return {a.x * multiplier, a.y * multiplier, a.z * multiplier, a.w * multiplier};
}
