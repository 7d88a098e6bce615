/*
 * Builds outlines in two stages. CreateOne shapes a single outline around its own origin, and
 * Create then multiplies it through Clone, fits the whole set into the area, and scales and turns
 * each outline. Scaling, turning and squeezing do not commute, so the order of these steps is part
 * of the result. FindFault holds the ranges that the divisions here rely on.
 */
#include "shapes/ShapeRaw.h"

#include <cmath>

#include "engine/objects/Describe.h"
#include "shapes/ShapeCreator.h"

DESCRIBE(ShapeRaw,
		 (shape, subdivision, radiusInnerOuter, preScale, preAngle, angleStartEnd, arcShifter, squeezeTopBot, cloneType,
		  cloneCount, cloneColumns, cloneSpacing, cloneAngleRange, cloneHalfShiftEveryLine, fitType, fitArea,
		  finalScale, finalRotation, flipMode, debugInverseAllStripDirections, rotateHalfSubdivisionAngle),
		 ())

using namespace ShapeCreator;

// A star ignores its angles and starts from the closed circle, because its inner points are picked
// by index.
bool ShapeRaw::IsArc() const { return angleStartEnd.x != angleStartEnd.y && shape != ShapeType::Star; }

std::string ShapeRaw::FindFault() const {
	// An arc can do with two points on its outer side, but a closed polygon needs three.
	std::string fault = FaultOfRange("subdivision", subdivision, IsArc() ? 2 : 3, 1000);
	if (fault.empty()) fault = FaultOfRange("cloneCount", cloneCount, 0, 200);
	if (fault.empty() && cloneType == CloneType::Grid) fault = FaultOfRange("cloneColumns", cloneColumns, 1, 200);
	return fault;
}

std::vector<EdgeStripInfo> ShapeRaw::Create() {
	const EdgeStripInfo base = CreateOne();
	std::vector<EdgeStripInfo> outlines = {base};
	// Clone divides by cloneCount - 1, so it must not be reached with a count of 1.
	if (cloneCount > 1 && cloneType != CloneType::None) outlines = Clone(base);
	AlignFit(outlines, fitType, fitArea);
	for (EdgeStripInfo& outline : outlines) {
		Scale(outline, finalScale);
		if (finalRotation != 0) Rotate(outline, finalRotation);
		// A negative scale on one axis reverses the winding, so it is settled after the last
		// transform. The debug inversion has to follow, or it would be undone.
		outline.MakeCW();
		if (debugInverseAllStripDirections) outline.Invert();
	}
	return outlines;
}

EdgeStripInfo ShapeRaw::CreateOne() const {
	EdgeStripInfo outline = IsArc() ? GetArc(radiusInnerOuter.y, radiusInnerOuter.x, angleStartEnd.x, angleStartEnd.y,
											 arcShifter.x, arcShifter.y, subdivision)
									: GetCircle(radiusInnerOuter.y, subdivision);
	switch (flipMode) {
	case HelperFlip::None: break;
	case HelperFlip::Flip_X: Mirror(outline, true, false); break;
	case HelperFlip::Flip_Y: Mirror(outline, false, true); break;
	case HelperFlip::Flip_90: Rotate(outline, 90); break;
	}
	// The points already lie at radius y, so every second one ends at y * y: a y of 0.5 puts the
	// tips at 0.5 and the inner points at 0.25.
	if (shape == ShapeType::Star)
		for (size_t i = 1; i < outline.points.size(); i += 2) outline.points[i] *= radiusInnerOuter.y;
	if (rotateHalfSubdivisionAngle) Rotate(outline, 180 / float(subdivision));
	Scale(outline, preScale);
	if (preAngle != 0) Rotate(outline, preAngle);

	const OOBB_2D_Thin box = outline.CalcOOBB();
	if (box.Height() > 0 && !Same(squeezeTopBot, Vec2{1, 1}))
		for (Vec2& p : outline.points) {
			// t runs from 0 at the bottom to 1 at the top. With factors 0.5 and 1, a point at half
			// height has its x multiplied by 0.75. A flat outline is skipped, as its height would
			// be a zero divisor.
			const float t = (p.y - box.Bot()) / box.Height();
			p.x *= t * squeezeTopBot.x + (1 - t) * squeezeTopBot.y;
		}
	outline.MakeCW();
	return outline;
}

std::vector<EdgeStripInfo> ShapeRaw::Clone(const EdgeStripInfo& base) const {
	const float range = cloneAngleRange.y - cloneAngleRange.x;
	// On a full turn the last copy would land on the first, so 4 copies stand 90 degrees apart. On
	// a range of 90 degrees both ends are filled, and 4 copies stand 30 degrees apart.
	const float step = range / float(std::abs(range) == 360 ? cloneCount : cloneCount - 1);
	std::vector<EdgeStripInfo> copies;
	for (int k = 0; k < cloneCount; k++) {
		EdgeStripInfo& copy = copies.emplace_back(base);
		switch (cloneType) {
		case CloneType::Linear: Move(copy, cloneSpacing * float(k)); break;
		case CloneType::Grid: {
			const int column = k % cloneColumns, row = k / cloneColumns;
			// With 3 columns, copy 5 is in column 2 of row 1, so the half shift puts it at 2.5
			// spacings.
			const float shift = cloneHalfShiftEveryLine && row % 2 ? 0.5f : 0;
			Move(copy, {cloneSpacing.x * (float(column) + shift), cloneSpacing.y * float(row)});
			break;
		}
		default:
			// The move comes first, so that the rotation swings the copy around instead of turning
			// it in place.
			Move(copy, cloneSpacing);
			Rotate(copy, cloneAngleRange.x + float(k) * step);
			break;
		}
	}
	return copies;
}
