/*
 * Grows a box around points and answers questions about its faces, its room in a tunnel and its
 * sampling along a ray. The diameters are cached, so after a run of fast updates Finish has to
 * refresh them. The face queries all build on one mapping from a direction to width, height and
 * depth.
 */
#include "math/collision/OOBB_3D_Thin.h"

#include <algorithm>
#include <cmath>

#include "math/collision/OOBB_2D_Thin.h"

namespace {
// Maps a 2D vector on a face into the box's space.
Vec3 directionVector(Vec2 faceUV, Direction dir) {
	// Must match GetWHDByDirection: on the left and right faces, width runs along z; on the upper
	// and lower ones, height does.
	switch (dir) {
	case Direction::ToLeft:
	case Direction::ToRight: return {0, faceUV.y, faceUV.x};
	case Direction::ToUp:
	case Direction::ToDown: return {faceUV.x, 0, faceUV.y};
	default: return {faceUV.x, faceUV.y, 0};
	}
}

Vec2 Sign_ZeroIsZero(Vec2 v) {
	const auto sign = [](float f) { return f > 0 ? 1.0f : f < 0 ? -1.0f : 0.0f; };
	return {sign(v.x), sign(v.y)};
}
} // namespace

OOBB_3D_Thin OOBB_3D_Thin::failedOne() {
	OOBB_3D_Thin box;
	box.Max = Vec3::One;
	return box;
}

void OOBB_3D_Thin::Update_FAST(Vec3 p) {
	Min = ::Min(Min, p);
	Max = ::Max(Max, p);
}

void OOBB_3D_Thin::Update_SLOW(Vec3 p) {
	Update_FAST(p);
	Finish();
}

void OOBB_3D_Thin::Update(const OOBB_3D_Thin& box) {
	Update_FAST(box.Min);
	Update_FAST(box.Max);
	Finish();
}

void OOBB_3D_Thin::Finish() {
	diameterSqr = SquaredLength(Max - Min);
	diameter = Sqrt(diameterSqr);
}

void OOBB_3D_Thin::OffsetHack(Vec3 amount) {
	// Both corners move alike, so the cached diameters stay valid.
	Min += amount;
	Max += amount;
}

Vec3 OOBB_3D_Thin::getCornerByIndex(int index) const {
	// Index 5 is binary 101: Max.x, Min.y, Max.z.
	return {index & 1 ? Max.x : Min.x, index & 2 ? Max.y : Min.y, index & 4 ? Max.z : Min.z};
}

Vec3 OOBB_3D_Thin::GetWHDByDirection(Direction dir) const {
	switch (dir) {
	case Direction::ToLeft:
	case Direction::ToRight: return {Depth(), Height(), Width()};
	case Direction::ToUp:
	case Direction::ToDown: return {Width(), Depth(), Height()};
	default: return {Width(), Height(), Depth()};
	}
}

Vec2 OOBB_3D_Thin::GetSurfaceWiderNarrowerSize4Face(Direction dir) const {
	const Vec3 size = GetWHDByDirection(dir) * 0.5f;
	return size.x >= size.y ? Vec2{size.x, size.y} : Vec2{size.y, size.x};
}

OOBB_3D_Thin::SurfaceInfo OOBB_3D_Thin::GetSurfaceVectors4Face(Direction face) const {
	const Vec3 size = GetWHDByDirection(face) * 0.5f;
	SurfaceInfo info;
	switch (face) {
	case Direction::ToLeft: info.levelVector = {Min.x, 0, 0}; break;
	case Direction::ToUp: info.levelVector = {0, Max.y, 0}; break;
	case Direction::ToRight: info.levelVector = {Max.x, 0, 0}; break;
	case Direction::ToDown: info.levelVector = {0, Min.y, 0}; break;
	case Direction::ToForward: info.levelVector = {0, 0, Max.z}; break;
	default: info.levelVector = {0, 0, Min.z}; break;
	}
	const Vec2 first = {size.x, 0}, second = {0, size.y};
	// On a tie both comparisons fail and both vectors take `second`. A zero size gives a zero
	// vector instead of a unit one.
	info.longVector = directionVector(Sign_ZeroIsZero(size.x > size.y ? first : second), face);
	info.narrowVector = directionVector(Sign_ZeroIsZero(size.x < size.y ? first : second), face);
	return info;
}

Vec4 OOBB_3D_Thin::CalcPositionMaxArea_LB_RT(Vec4 boxMinMax_LB_RT, Quat rot, float distanceFromTunnelEdge) const {
	// Starts from a real corner, so the origin isn't drawn into the bounds. All eight are needed,
	// as any of them may be outermost after the rotation.
	OOBB_3D_Thin rotated(rot * getCornerByIndex(0));
	for (int i = 1; i < 8; i++) rotated.Update_FAST(rot * getCornerByIndex(i));
	const OOBB_2D_Thin extent({rotated.Min.x, rotated.Min.y}, {rotated.Max.x, rotated.Max.y});
	// A box from -1 to 1 in an area from 0 to 10 with edge distance 1 may have its origin from 2
	// to 8.
	return extent.CalcPositionMaxArea(boxMinMax_LB_RT, distanceFromTunnelEdge);
}

int OOBB_3D_Thin::CalcOptimalRayMarchCount(Vec3 lineStart, Vec3 lineEnd) const {
	constexpr int MAX_COUNT = 1000; // bounds the cost for nearly flat boxes
	const Vec3 size = RawSize();
	const float smallest = std::min({size.x, size.y, size.z});
	if (smallest <= 0) return 1;
	// For a length of 10 and a smallest side of 2: floor(4.9) + 1 = 5.
	const float steps = std::floor(0.98f * Distance(lineStart, lineEnd) / smallest) + 1;
	// Clamped while still a float, so a huge quotient can't overflow the int.
	return ToInt(Clamp(steps, 2, MAX_COUNT));
}
