#pragma once

#include "engine/base/Math.h"

// Deterministic 2D gradient noise, roughly in 0..1.
namespace ZELNoise {

inline constexpr float PerlinScale = 0.07f;

float Perlin(float x, float y); // one grid cell per unit

inline float Noise(float x, float y, Vec2 offset) {
	return Perlin(offset.x + PerlinScale * x, offset.y + PerlinScale * y);
}
inline float NoiseSmall(float x, float y, Vec2 offset, float scale) {
	return (Perlin(2 * (offset.x + PerlinScale * x), 2 * (offset.y + PerlinScale * y)) - 0.5f) * scale;
}
inline float Noise(float t) { return Perlin(t, t); }
inline float Noise2(float t) { return Perlin(t, t) - 0.5f; }

} // namespace ZELNoise
