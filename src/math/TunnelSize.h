#pragma once

#include "engine/base/Math.h"

// The half width and half height of the tunnel's rectangular cross-section.
struct TunnelSize {
	Vec2 wh{1, 1};

	static const TunnelSize one, zero, def_10_4, def_9_6;

	Vec2 RawRadius() const { return wh; }
	Vec2 RawDiameter() const { return wh * 2; }
	Vec4 RawArea_LB_RT() const { return {-wh.x, -wh.y, wh.x, wh.y}; }
	Vec2 GetPaddedRadius(float p) const { return wh + Vec2{p, p}; }
	Vec2 GetPaddedDiameter(float p) const {
		return wh + Vec2{2 * p, 2 * p};
	} // despite the name, based on the half sizes
	Vec4 GetPaddedArea_LB_RT(float p) const { return {p - wh.x, p - wh.y, wh.x - p, wh.y - p}; } // shrunk by p

	float Left() const { return -wh.x; }
	float Right() const { return wh.x; }
	float Top() const { return wh.y; }
	float Bot() const { return -wh.y; }
	float Width() const { return wh.x; } // half
	float Height() const { return wh.y; }
	float WidthFull() const { return 2 * wh.x; }
	float HeightFull() const { return 2 * wh.y; }
	float WidthRadius() const { return wh.x; }
	float HeightRadius() const { return wh.y; }

	void Add(Vec2 v) { wh += v; }

	// Positions on the cross-section: from -1..1 (unclamped) or from 0..1 (clamped).
	static constexpr Vec4 TunnelNormalizedRange{-1, -1, 1, 1};
	float CalcX4Normalized11(float t) const { return t * wh.x; }
	float CalcY4Normalized11(float t) const { return t * wh.y; }
	Vec2 CalcPos4Normalized11(Vec2 p) const { return {CalcX4Normalized11(p.x), CalcY4Normalized11(p.y)}; }
	float CalcX4Lerp(float t) const { return Lerp(-wh.x, wh.x, t); }
	float CalcY4Lerp(float t) const { return Lerp(-wh.y, wh.y, t); }
};

inline constexpr TunnelSize TunnelSize::one{{1, 1}}, TunnelSize::zero{{0, 0}}, TunnelSize::def_10_4{{10, 4}},
	TunnelSize::def_9_6{{9, 6}};
