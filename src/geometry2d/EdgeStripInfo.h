#pragma once

#include <vector>

#include "engine/base/Math.h"
#include "maths/collision/OOBB_2D_Thin.h"

// How an outline is moved and scaled into a region round the origin.
enum class RegionFitMode {
	None,
	CenteredOOBB,
	FitRectangle_OrigoToUpRight,
	FitCentered,
	CenteredMass,
	BottomYZero,
	FitRectangle_LeftOrigo_Height,
	SimpleScale,
	FitHeightKeepAspect
};

// A closed outline: each point is joined to the next, the last to the first. With y up, a clockwise outline bounds a
// body and a counter-clockwise one a hole.
class EdgeStripInfo {
public:
	std::vector<Vec2> points;

	EdgeStripInfo() = default;
	explicit EdgeStripInfo(std::vector<Vec2> corners) : points(std::move(corners)) {}

	size_t Count() const { return points.size(); }
	Vec2 GetAt(int index) const; // any whole number: -1 is the last point
	bool Validate() const;       // at least three points, all finite

	bool IsCWStrip() const;
	void MakeCW();
	void Invert(); // turns the other way round; the first point stays the first

	OOBB_2D_Thin CalcOOBB() const; // all zero without points
	bool IsInside(Vec2 point) const;

	// `fitSize` is the full size of the region; SimpleScale multiplies instead.
	void FitToCenteredArea(RegionFitMode type, Vec2 fitSize);
};

OOBB_2D_Thin CalcFullOOBB(const std::vector<EdgeStripInfo>& loops);
