#include "shapes/ShapeEffect.h"

#include "engine/objects/Describe.h"
#include "math/collision/PointsAndLines.h"
#include "shapes/ShapeCreator.h"

DESCRIBE(ShapeEffect, (effectType, copyFrom, effectValue, effectCenter, effectSpecial), ())

namespace {
EdgeStripInfo GrowShrink(const EdgeStripInfo& outline, float value) {
	EdgeStripInfo grown = outline;
	for (int i = 0; i < int(outline.Count()); i++)
		PointsAndLines::CornerExtrude(outline.GetAt(i - 1), outline.points[i], outline.GetAt(i + 1), value,
									  grown.points[i]);
	return grown;
}
} // namespace

std::string ShapeEffect::FindFault() const { return Alive(copyFrom) ? "" : "copyFrom names no source"; }

std::vector<EdgeStripInfo> ShapeEffect::Create() {
	std::vector<EdgeStripInfo> outlines = copyFrom->FullShapeRef();
	const OOBB_2D_Thin box = CalcFullOOBB(outlines);
	const Vec2 center = box.Min + box.Size() * effectCenter;
	for (EdgeStripInfo& outline : outlines) {
		const bool isClockwise = outline.IsCWStrip();
		switch (effectType) {
		case EffectType::GrowShrink:
		case EffectType::Squeeze_Radial_Y: outline = GrowShrink(outline, effectValue); break;
		case EffectType::Rotate: ShapeCreator::Rotate(outline, effectValue); break;
		case EffectType::Shear_X:
			for (Vec2& p : outline.points) p.x += (p.y - center.y) * effectValue;
			break;
		case EffectType::Shear_Y:
			for (Vec2& p : outline.points) p.y += (p.x - center.x) * effectValue;
			break;
		case EffectType::Squeeze_Linear_X:
			for (Vec2& p : outline.points) {
				const float t = box.Height() > 0 ? (p.y - box.Bot()) / box.Height() : 0;
				// The arc tangent leaves an eighth of the width at most: shapes are authored for that.
				p.x *= Atan2(t, 1) / 6.2831853f * Lerp(effectSpecial.x, effectSpecial.y, t);
			}
			outline.SetCW(isClockwise); // a negative squeeze mirrors
			break;
		}
	}
	return outlines;
}
