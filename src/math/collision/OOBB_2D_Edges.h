#pragma once

#include "math/collision/OOBB_2D_Thin.h"

// A 2D box with numbered corners and edges, clockwise from top left.
struct OOBB_2D_Edges : OOBB_2D_Thin {
	using OOBB_2D_Thin::OOBB_2D_Thin;
	explicit OOBB_2D_Edges(const OOBB_2D_Thin& box) : OOBB_2D_Thin(box) {}

	float Area() const { return Width() * Height(); }
	Vec2 LeftTop() const { return {Min.x, Max.y}; }

	// An index out of range gives corner 0.
	Vec2 corner(int corner) const {
		switch (corner) {
		case 1: return Max;
		case 2: return {Max.x, Min.y};
		case 3: return Min;
		default: return LeftTop();
		}
	}
	void GetEdge(int edgeIndex, Vec2& p0, Vec2& p1) const {
		p0 = corner(edgeIndex);
		p1 = corner(((edgeIndex + 1) % 4 + 4) % 4);
	}

	void Transform(const Mat4& mat) {
		const Vec3 min = TransformPoint(mat, {Min.x, Min.y, 0});
		const Vec3 max = TransformPoint(mat, {Max.x, Max.y, 0});
		Min = {min.x, min.y};
		Max = {max.x, max.y};
	}
	void Expand(float amount) {
		Min -= {amount, amount};
		Max += {amount, amount};
	}

	// True if the bounding boxes of two segments don't overlap.
	static bool OOBBTest(Vec2 p0, Vec2 p1, Vec2 a0, Vec2 a1) {
		return OOBB_2D_Thin(p0, p1).IsOutside(OOBB_2D_Thin(a0, a1));
	}
};
