#pragma once

#include "math/collision/OOBB_2D_Thin.h"
#include "math/collision/PointsAndLines.h"

// A 2D triangle with precomputed coefficients for fast point tests.
class Triangle2D {
public:
	Triangle2D(Vec2 a, Vec2 b, Vec2 c) : p0(a), p1(b), p2(c) { preCalc(); }

	Vec2 Corner(int i) const { return i == 0 ? p0 : i == 1 ? p1 : p2; }
	bool IsCW() const { return side_ <= 0; } // also true when degenerate
	OOBB_2D_Thin OOBB() const {
		OOBB_2D_Thin box(p0, p1);
		box.Update(p2);
		return box;
	}

	// Whether the point is inside, edges included. `st` are the barycentric weights of the second and third vertex.
	bool get2DPointOnTriangle(Vec2 point, Vec2& st) const {
		st = {area1_ * (s1_ + s2_ * point.x + s3_ * point.y), area1_ * (t1_ + t2_ * point.x + t3_ * point.y)};
		return st.x >= 0 && st.y >= 0 && st.x + st.y <= 1;
	}
	Vec2 point2DByCoords(Vec2 st) const { return p0 + (p1 - p0) * st.x + (p2 - p0) * st.y; }

	void RealignTriangle(Vec2 offset, Quat rot, float scale) {
		for (Vec2* corner : {&p0, &p1, &p2}) *corner = ExtensionsVectors::RealignPoint(*corner, offset, rot, scale);
		preCalc();
	}

private:
	void preCalc() {
		side_ = Cross(p1 - p0, p2 - p0);
		area1_ = 1 / side_;
		s1_ = p0.y * p2.x - p0.x * p2.y;
		s2_ = p2.y - p0.y;
		s3_ = p0.x - p2.x;
		t1_ = p0.x * p1.y - p0.y * p1.x;
		t2_ = p0.y - p1.y;
		t3_ = p1.x - p0.x;
	}

	Vec2 p0, p1, p2;
	float side_ = 0, area1_ = 0; // twice the signed area, and its reciprocal
	float s1_ = 0, s2_ = 0, s3_ = 0, t1_ = 0, t2_ = 0, t3_ = 0;
};
