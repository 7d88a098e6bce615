#include "math/random/ZELNoise.h"

#include <cmath>

// The gradient at a grid point, dotted with the offset from that point.
static float Gradient(int x, int y, Vec2 from) {
	uint32_t hash = uint32_t(x) * 0x9E3779B1u ^ uint32_t(y) * 0x85EBCA77u;
	hash = (hash ^ hash >> 15) * 0xC2B2AE3Du;
	const float angle = float(hash >> 16) * (6.2831855f / 65536);
	return Dot(from, {Cos(angle), Sin(angle)});
}

float ZELNoise::Perlin(float x, float y) {
	const float left = std::floor(x), low = std::floor(y);
	const int column = ToInt(left), row = ToInt(low);
	const Vec2 at{x - left, y - low};
	const auto ease = [](float t) { return t * t * t * (t * (t * 6 - 15) + 10); };
	const auto line = [&](int up) {
		return Lerp(Gradient(column, row + up, at - Vec2{0, float(up)}),
					Gradient(column + 1, row + up, at - Vec2{1, float(up)}), ease(at.x));
	};
	return Clamp01(Lerp(line(0), line(1), ease(at.y)) * 0.7071f + 0.5f);
}
