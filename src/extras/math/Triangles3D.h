// Queries on triangles, polygons and planes in 3D.
#pragma once

#include "engine/base/Math.h"

#include <span>

namespace ZELSpace {

Vec3 CalcNormalFor3Points(Vec3 center, Vec3 left, Vec3 right);

} // namespace ZELSpace

namespace Stuff {

// Ray against triangle. `coords` are the barycentric weights of the third and second vertex.
bool IntersectRayQuad(Vec3 origin, Vec3 direction, std::span<const Vec3, 3> tri, Vec3& hit, Vec2& coords);

// True for a sliver: one edge is nearly as long as the other two together.
bool IsThin(Vec3 p0, Vec3 p1, Vec3 p2);

// A 3D triangle that is queried in the XZ plane.
struct triangle3D {
	Vec3 p0, p1, p2;

	bool get2DPointOnTriangle(Vec2 point, Vec2& st) const; // the point is (x, z)
	Vec3 point3DByCoords(float s, float t) const { return p0 + (p1 - p0) * s + (p2 - p0) * t; }
};

} // namespace Stuff

namespace Trigonometry {

// The area of a planar polygon, signed by its winding as seen along the dominant axis of the normal.
float Area3DPolygon(std::span<const Vec3> polygon, Vec3 normal);
Vec3 ClosestPtPointTriangle(Vec3 p, Vec3 a, Vec3 b, Vec3 c);
inline bool triangleBackFaceCull4Ray(Vec3 ray, Vec3 normal) { return Dot(ray, normal) < 0; } // true if it faces the ray
bool IsPointFrontOfPlane(Vec3 planePoint, Vec3 planeNormal, Vec3 testPoint);

} // namespace Trigonometry
