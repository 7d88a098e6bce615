#pragma once

#include "mesh/KeshMaterialSetups.h"
#include "palette/ColorSet.h"
#include "ui/graphics/UIEffectPars.h"

class UIShapeSolid;

// Gives a shape its material: added to what lies behind it, multiplied, solid, or darkening.
class UIShapeEffect : public UIEffectPars {
	COMPONENT(UIShapeEffect, UIEffectPars)
public:
	using BlendingMode = KeshMaterialSetups::BlendingMode;

	void Serve(UIShapeSolid& shape); // unless it serves one already
	void ForceChangeColor(ColorSet color);

protected:
	void GetKeshMaterial() override;
	void createMaterials() override;
	void OnWake() override;

private:
	BlendingMode blendingMode = BlendingMode::Additive;
	Ref<UIShapeSolid> uiShape;
};
