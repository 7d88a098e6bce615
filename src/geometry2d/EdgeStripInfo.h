#pragma once

#include <vector>

#include "engine/base/Math.h"
#include "math/collision/OOBB_2D_Thin.h"

// How an outline is translated and scaled into a region around the origin.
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

// A closed polygon. With y up, a clockwise outline bounds a solid and a counter-clockwise one a hole.
class EdgeStripInfo {
public:
	std::vector<Vec2> points;

	EdgeStripInfo() = default;
	explicit EdgeStripInfo(std::vector<Vec2> corners) : points(std::move(corners)) {}

	size_t Count() const { return points.size(); }
	Vec2 GetAt(int index) const; // wraps: -1 is the last point
	bool Validate() const;       // at least three points, all finite

	double SignedArea() const; // positive when clockwise
	bool IsCWStrip() const { return SignedArea() >= 0; }
	void SetCW(bool clockwise);
	void MakeCW() { SetCW(true); }
	void Invert(); // reverses the winding; the first point stays first

	OOBB_2D_Thin CalcOOBB() const; // all zero without points
	bool IsInside(Vec2 point) const;

	// `fitSize` is the full size of the region; SimpleScale multiplies instead. Keeps the winding.
	void FitToCenteredArea(RegionFitMode type, Vec2 fitSize);
};

OOBB_2D_Thin CalcFullOOBB(const std::vector<EdgeStripInfo>& loops);
