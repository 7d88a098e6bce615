#pragma once

#include "ui/graphics/UIEffectBase.h"
#include "ui/graphics/UIFontEffectSetup.h"

class RectTransform;
class UIGlowCreator;

// An effect with an optional glow object, which draws a soft bar behind the graphic.
class UIEffectPars : public UIEffectBase {
	COMPONENT(UIEffectPars, UIEffectBase)
public:
	void destroyAndDisableGlowMesh(); // permanently

protected:
	void OnPowerChange() override;
	// Hands the settings to the glow object; settings without subdivisions remove it.
	void ApplyGlowSettings(const UIFontEffectSetup::GlowMeshSettings& settings);
	// Enlarges every quad of the graphic to make room for the shader's halo.
	void CreateExtrudedMesh(VertexBuilder& builder, const RectTransform& from, float depth, Vec2 size);

	bool doGlowMesh = true;
	Ref<UIGlowCreator> glowMesh;
};
