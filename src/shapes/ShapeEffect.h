#pragma once

#include "shapes/ShapeBase.h"

// Copies the outlines of another source and bends them.
class ShapeEffect : public ShapeBase {
	COMPONENT(ShapeEffect, ShapeBase)
public:
	enum class EffectType { GrowShrink, Rotate, Shear_X, Shear_Y, Squeeze_Linear_X, Squeeze_Radial_Y };

	EffectType effectType = EffectType::GrowShrink;
	Ref<ShapeBase> copyFrom;
	float effectValue = 0;  // how far the sides move, how far it turns, or how much it leans
	float effectCenter = 0; // 0..1 of the box: what stays when it leans
	Vec2 effectSpecial{0.2f, 0.8f};

	std::string FindFault() const override;
	std::vector<EdgeStripInfo> Create() override;
};
