#include "shapes/ShapeMirror.h"

#include <algorithm>
#include <cmath>

#include "engine/objects/Describe.h"
#include "shapes/ShapeCreator.h"

DESCRIBE(ShapeMirror,
		 (copyMode, centerInputBeforeUsing, copyFrom, cloneCount, gridModulus, halfShiftMode, rotationMode,
		  eachAngleRange, eachPosOffset, sizeMode, sizeStart, sizeEnd, cloneArcRange, cloneArcOffset, skipLastClone,
		  sectorSpacing),
		 ())

using namespace ShapeCreator;
using Outlines = std::vector<EdgeStripInfo>;

std::string ShapeMirror::FindFault() const {
	if (!Alive(copyFrom)) return "copyFrom names no source";
	std::string fault = FaultOfRange("cloneCount", cloneCount, 1, 200);
	if (fault.empty()) fault = FaultOfRange("gridModulus", gridModulus, 1, 200);
	return fault;
}

std::vector<EdgeStripInfo> ShapeMirror::Create() {
	Outlines outlines = copyFrom->FullShapeRef();
	switch (copyMode) {
	case CopyMode::Copy:
	case CopyMode::Mirror_X:
	case CopyMode::Mirror_Y:
	case CopyMode::Mirror_XY:
		for (EdgeStripInfo& outline : outlines)
			Mirror(outline, copyMode != CopyMode::Mirror_Y,
				   copyMode == CopyMode::Mirror_Y || copyMode == CopyMode::Mirror_XY);
		return outlines;
	case CopyMode::Clone_Radial:
	case CopyMode::Clone_Sectors: return DoRadial(outlines);
	default: return DoGrid(outlines);
	}
}

// Handles Clone_Linear too.
Outlines ShapeMirror::DoGrid(const Outlines& from) const {
	const bool columnWise = copyMode == CopyMode::Clone_Grid_Columns;
	const bool isLinear = copyMode == CopyMode::Clone_Linear;
	const float turnStep = cloneCount > 1 ? (eachAngleRange.y - eachAngleRange.x) / float(cloneCount - 1) : 0;
	Outlines copies;
	for (int k = 0; k < cloneCount; k++) {
		const int inLine = k % gridModulus, line = k / gridModulus;
		int x = columnWise ? inLine : line;
		int y = columnWise ? line : inLine;
		int turns = k;
		float shiftX = 0, shiftY = 0;
		if (isLinear) {
			x = y = k;
		} else {
			if (halfShiftMode == HalfShiftMode::Sideways && y % 2) shiftX = 0.5f;
			if (halfShiftMode == HalfShiftMode::UpDown && x % 2) shiftY = 0.5f;
			if (rotationMode == EachRotationMode::Row) turns = line;
			if (rotationMode == EachRotationMode::Column) turns = inLine;
		}
		for (EdgeStripInfo copy : from) {
			Rotate(copy, eachAngleRange.x + turnStep * float(turns));
			Move(copy, {eachPosOffset.x * (float(x) + shiftX), eachPosOffset.y * (float(y) + shiftY)});
			copies.push_back(std::move(copy));
		}
	}
	return copies;
}

Outlines ShapeMirror::DoRadial(const Outlines& from) const {
	const int steps = std::max(cloneCount, 3) - 1;
	const int count = skipLastClone ? steps : steps + 1;
	const float turnStep = (eachAngleRange.y - eachAngleRange.x) / float(steps);
	const float fanStep = (cloneArcRange.y - cloneArcRange.x) / float(steps);
	Outlines copies;
	for (int k = 0; k < count; k++)
		for (EdgeStripInfo copy : from) {
			if (centerInputBeforeUsing) Move(copy, -copy.CalcOOBB().Center());
			if (sizeMode != EachScalingMode::None) {
				const OOBB_2D_Thin box = copy.CalcOOBB();
				const float corner = sizeMode == EachScalingMode::Each_Bottom ? box.Bot()
									 : sizeMode == EachScalingMode::Each_Top  ? box.Top()
																			  : 0;
				Scale(copy, Lerp(sizeStart, sizeEnd, float(k) / float(std::max(count - 1, 1))), {0, corner});
			}
			Rotate(copy, eachAngleRange.x + float(k) * turnStep);
			Move(copy, cloneArcOffset);
			if (copyMode == CopyMode::Clone_Sectors) { // taper each copy to fit its sector
				const float width = copy.CalcOOBB().Width();
				const float slope = 2 * Tan(std::abs(fanStep) * 0.5f * DEG_TO_RAD);
				for (Vec2& p : copy.points) p.x *= (std::abs(p.y) * slope - sectorSpacing) / std::max(width, 1e-4f);
			}
			Move(copy, eachPosOffset * float(k));
			Rotate(copy, cloneArcRange.x + float(k) * fanStep);
			copies.push_back(std::move(copy));
		}
	return copies;
}
