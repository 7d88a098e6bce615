#pragma once

#include <span>

#include "geometry2d/Trigonometry.h"

// Angles, arcs, polygons and planes that nothing in the game asks for yet.
namespace Trigonometry {
inline float VectorToRadAngle(Vec2 v) { return Atan2(v.y, v.x); }
float AngleOfVectors(Vec2 a, Vec2 b); // signed degrees, counter-clockwise positive
float Angle180Vector(Vec2 v);         // from v to up
float Angle360Vector(Vec2 v);

// These two measure a quarter of the circle.
float CircleLength4Radius(float radius);
float ArcLength4RadiusAngle(float radius, float angle);

// Of a flat polygon with this normal. The sign tells its direction, seen along the axis that the normal is nearest to.
float Area3DPolygon(std::span<const Vec3> polygon, Vec3 normal);
Vec3 ClosestPtPointTriangle(Vec3 p, Vec3 a, Vec3 b, Vec3 c);
inline bool triangleBackFaceCull4Ray(Vec3 ray, Vec3 normal) { return Dot(ray, normal) < 0; } // looks at the ray
bool IsPointFrontOfPlane(Vec3 planePoint, Vec3 planeNormal, Vec3 testPoint);
}
