#pragma once

#include "mesh/KeshMaterialSetups.h"
#include "palette/ColorSet.h"
#include "ui/graphics/UIEffectPars.h"

class UIShapeSolid;

// Gives a UI shape the material of its blending mode: additive, multiplicative, solid or darkening.
class UIShapeEffect : public UIEffectPars {
	COMPONENT(UIShapeEffect, UIEffectPars)
public:
	using BlendingMode = KeshMaterialSetups::BlendingMode;

	void AttachTo(UIShapeSolid& shape); // keeps a shape that is already set
	void ForceChangeColor(ColorSet color);

protected:
	void GetKeshMaterial() override;
	void createMaterials() override;
	void OnWake() override;

private:
	BlendingMode blendingMode = BlendingMode::Additive;
	Ref<UIShapeSolid> uiShape;
};
