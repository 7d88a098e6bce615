#pragma once

#include "shapes/ShapeBase.h"

// Generates outlines: a polygon, sector, ring segment or star, optionally cloned into a row, grid or fan.
class ShapeRaw : public ShapeBase {
	COMPONENT(ShapeRaw, ShapeBase)
public:
	enum class ShapeType { Primitive, Star };
	enum class CloneType { None, Linear, Grid, Radial };
	enum class HelperFlip { None, Flip_X, Flip_Y, Flip_90 };

	ShapeType shape = ShapeType::Primitive;
	int subdivision = 4;            // points of the outline, or of an arc's outer side
	Vec2 radiusInnerOuter{0.8f, 1}; // only arcs use x; the inner points of a star lie at y * y
	Vec2 preScale{1, 1};
	float preAngle = 0;
	Vec2 angleStartEnd;       // of an arc; equal angles give a closed polygon
	Vec2 arcShifter;          // angle offset and extra width of an arc's inner side
	Vec2 squeezeTopBot{1, 1}; // width factors at the top and at the bottom
	CloneType cloneType = CloneType::None;
	int cloneCount = 0, cloneColumns = 0;
	Vec2 cloneSpacing{0, 0.1f};
	Vec2 cloneAngleRange;
	bool cloneHalfShiftEveryLine = false;
	RegionFitMode fitType = RegionFitMode::None;
	Vec2 fitArea{1, 1};
	Vec2 finalScale{1, 1};
	float finalRotation = 0;
	HelperFlip flipMode = HelperFlip::None;
	bool debugInverseAllStripDirections = false;
	bool rotateHalfSubdivisionAngle = false;

	std::string FindFault() const override;
	std::vector<EdgeStripInfo> Create() override;

private:
	bool IsArc() const;
	EdgeStripInfo CreateOne() const;
	std::vector<EdgeStripInfo> Clone(const EdgeStripInfo& base) const;
};
