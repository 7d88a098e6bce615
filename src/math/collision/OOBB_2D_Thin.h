#pragma once

#include "math/ExtensionsVectors.h"

#include <span>
#include <stdexcept>

// A 2D bounding box in its object's local space. Start it with a point, then grow it with Update.
struct OOBB_2D_Thin {
	Vec2 Min, Max;

	OOBB_2D_Thin() = default;
	explicit OOBB_2D_Thin(Vec2 point) : Min(point), Max(point) {}
	OOBB_2D_Thin(Vec2 p0, Vec2 p1) : OOBB_2D_Thin(p0) { Update(p1); }
	explicit OOBB_2D_Thin(std::span<const Vec2> points)
		: OOBB_2D_Thin(points.empty() ? throw std::out_of_range("A box needs a point") : points[0]) {
		for (Vec2 p : points) Update(p);
	}

	float Left() const { return Min.x; }
	float Right() const { return Max.x; }
	float Bot() const { return Min.y; }
	float Top() const { return Max.y; }
	float Width() const { return Max.x - Min.x; }
	float Height() const { return Max.y - Min.y; }
	Vec2 Center() const { return (Min + Max) * 0.5f; }
	Vec2 Size() const { return Max - Min; }
	Vec2 HalfSize() const { return (Max - Min) * 0.5f; }

	void Update(Vec2 p) {
		if (p.x < Min.x)
			Min.x = p.x;
		else if (p.x > Max.x)
			Max.x = p.x;
		if (p.y < Min.y)
			Min.y = p.y;
		else if (p.y > Max.y)
			Max.y = p.y;
	}
	void Update(const OOBB_2D_Thin& box) {
		Update(box.Min);
		Update(box.Max);
	}

	// Boxes that only touch are not outside each other.
	bool IsOutside(const OOBB_2D_Thin& tested) const {
		return Max.x < tested.Min.x || Max.y < tested.Min.y || Min.x > tested.Max.x || Min.y > tested.Max.y;
	}
	// Whether this box lies within the other, borders included.
	bool IsInside(const OOBB_2D_Thin& tested) const {
		return Min.x >= tested.Min.x && Min.y >= tested.Min.y && Max.x <= tested.Max.x && Max.y <= tested.Max.y;
	}
	bool IsInside(Vec2 p) const { return p.x >= Min.x && p.x <= Max.x && p.y >= Min.y && p.y <= Max.y; }

	// Translates, rotates and scales both corners. They are not sorted again: 180 degrees leaves Min above Max.
	void RealignOOBB(Vec2 offset, Quat rot, float scale) {
		Min = ExtensionsVectors::RealignPoint(Min, offset, rot, scale);
		Max = ExtensionsVectors::RealignPoint(Max, offset, rot, scale);
	}

	// The range (left, bottom, right, top) of origins at which the box stays `distanceFromTunnelEdge` inside the area.
	// The range is inverted on an axis on which the box doesn't fit.
	Vec4 CalcPositionMaxArea(Vec4 boxMinMax_LB_RT, float distanceFromTunnelEdge) const {
		return {boxMinMax_LB_RT.x + distanceFromTunnelEdge - Min.x, boxMinMax_LB_RT.y + distanceFromTunnelEdge - Min.y,
				boxMinMax_LB_RT.z - distanceFromTunnelEdge - Max.x, boxMinMax_LB_RT.w - distanceFromTunnelEdge - Max.y};
	}
};
