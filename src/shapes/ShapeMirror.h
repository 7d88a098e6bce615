#pragma once

#include "shapes/ShapeBase.h"

// Copies the outlines of another source: mirrored, in rows and grids, or as a fan.
class ShapeMirror : public ShapeBase {
	COMPONENT(ShapeMirror, ShapeBase)
public:
	enum class CopyMode {
		Copy, // same as Mirror_X
		Mirror_X,
		Mirror_Y,
		Mirror_XY,
		Clone_Grid_Columns,
		Clone_Grid_Rows,
		Clone_Linear,
		Clone_Radial,
		Clone_Sectors
	};
	enum class HalfShiftMode { None, Sideways, UpDown };
	enum class EachRotationMode { None, Each, Column, Row };
	enum class EachScalingMode { None, Each_Centered, Each_Bottom, Each_Top };

	CopyMode copyMode = CopyMode::Mirror_X;
	bool centerInputBeforeUsing = false;
	Ref<ShapeBase> copyFrom;
	int cloneCount = 5, gridModulus = 1;
	HalfShiftMode halfShiftMode = HalfShiftMode::None;
	EachRotationMode rotationMode = EachRotationMode::None; // None turns the copies like Each
	Vec2 eachAngleRange{-10, 10};                           // equal angles turn them all alike
	Vec2 eachPosOffset{0.1f, 0.1f};
	EachScalingMode sizeMode = EachScalingMode::None;
	Vec2 sizeStart{1, 1}, sizeEnd{1, 1};
	Vec2 cloneArcRange{-90, 90};
	Vec2 cloneArcOffset{0, 1};
	bool skipLastClone = false;
	float sectorSpacing = 0;

	std::string FindFault() const override;
	std::vector<EdgeStripInfo> Create() override;

private:
	std::vector<EdgeStripInfo> DoGrid(const std::vector<EdgeStripInfo>& from) const;
	std::vector<EdgeStripInfo> DoRadial(const std::vector<EdgeStripInfo>& from) const;
};
