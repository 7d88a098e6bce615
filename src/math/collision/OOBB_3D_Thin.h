#pragma once

#include "engine/base/Math.h"
#include "math/Direction.h"

// A 3D bounding box in its object's local space, with queries for attaching things to its faces.
struct OOBB_3D_Thin {
	Vec3 Min, Max;
	float diameter = 0, diameterSqr = 0; // as of the last Finish

	OOBB_3D_Thin() = default;
	explicit OOBB_3D_Thin(Vec3 point) : Min(point), Max(point) {}

	float Bot() const { return Min.y; }
	float Width() const { return Max.x - Min.x; }
	float Height() const { return Max.y - Min.y; }
	float Depth() const { return Max.z - Min.z; }
	Vec3 Center() const { return (Min + Max) * 0.5f; }
	Vec3 RawSize() const { return Max - Min; }
	Vec3 RawHalfSize() const { return (Max - Min) * 0.5f; }
	float Diameter() const { return diameter; }
	float DiameterSqr() const { return diameterSqr; }

	void Update_SLOW(Vec3 p);
	void Update_FAST(Vec3 p); // call Finish before reading the diameter
	void Update(const OOBB_3D_Thin& box);
	void Finish();

	Vec3 getCornerByIndex(int index) const; // bit 0 picks Max.x, bit 1 Max.y, bit 2 Max.z

	// The width and height of the face towards `dir`, and the depth behind it.
	Vec3 GetWHDByDirection(Direction dir) const;
	Vec2 GetSurfaceWiderNarrowerSize4Face(Direction dir) const; // half sizes, the longer first

	struct SurfaceInfo {
		Vec3 levelVector;              // where the face's plane crosses its axis
		Vec3 longVector, narrowVector; // unit axes along its edges; equal for a square face
	};
	SurfaceInfo GetSurfaceVectors4Face(Direction face) const;

	// The range (left, bottom, right, top) of origins at which the rotated box stays `distanceFromTunnelEdge` inside
	// the area. The range is inverted on an axis on which the box doesn't fit.
	Vec4 CalcPositionMaxArea_LB_RT(Vec4 boxMinMax_LB_RT, Quat rot, float distanceFromTunnelEdge) const;
	// The same for the unrotated box.
	Vec4 CalcPositionMaxArea_LB_RT_OBSOLETE(Vec4 boxMinMax_LB_RT, float distanceFromTunnelEdge) const {
		return CalcPositionMaxArea_LB_RT(boxMinMax_LB_RT, Quat(), distanceFromTunnelEdge);
	}

	// The number of samples along a segment that is enough not to step over the box.
	int CalcOptimalRayMarchCount(Vec3 lineStart, Vec3 lineEnd) const;

	// --- Not called by the game

	static OOBB_3D_Thin failedOne(); // for a mesh that could not be built

	float Left() const { return Min.x; }
	float Right() const { return Max.x; }
	float Top() const { return Max.y; }
	float HalfWidth() const { return Width() * 0.5f; }
	float HalfHeight() const { return Height() * 0.5f; }
	float HalfDepth() const { return Depth() * 0.5f; }
	Vec3 PivotCenterMaxZ() const { return {Center().x, Center().y, Max.z}; }
	Vec3 Extents() const { return Max; } // the half size only for a box centered on its origin

	void OffsetHack(Vec3 amount);
};
