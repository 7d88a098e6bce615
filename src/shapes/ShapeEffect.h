#pragma once

#include "shapes/ShapeBase.h"

// Copies the outlines of another source and deforms them.
class ShapeEffect : public ShapeBase {
	COMPONENT(ShapeEffect, ShapeBase)
public:
	enum class EffectType { GrowShrink, Rotate, Shear_X, Shear_Y, Squeeze_Linear_X, Squeeze_Radial_Y };

	EffectType effectType = EffectType::GrowShrink;
	Ref<ShapeBase> copyFrom;
	float effectValue = 0;  // the offset distance, angle or shear factor
	float effectCenter = 0; // the fixed line of a shear, 0..1 across the bounding box
	Vec2 effectSpecial{0.2f, 0.8f};

	std::string FindFault() const override;
	std::vector<EdgeStripInfo> Create() override;
};
