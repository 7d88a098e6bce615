#pragma once

#include "ui/graphics/UIEffectBase.h"
#include "ui/graphics/UIFontEffectSetup.h"

class RectTransform;
class UIGlowCreator;

// An effect that may have a bar of light behind it.
class UIEffectPars : public UIEffectBase {
	COMPONENT(UIEffectPars, UIEffectBase)
public:
	void destroyAndDisableGlowMesh(); // for good

protected:
	void OnPowerChange() override;
	// Hands the settings to the glow object; settings without subdivisions remove it.
	void ApplyGlowSettings(const UIFontEffectSetup::GlowMeshSettings& settings);
	// Makes room for the glow around all that the graphic has built.
	void CreateExtrudedMesh(VertexBuilder& builder, const RectTransform& from, float depth, Vec2 size);

	bool doGlowMesh = true;
	Ref<UIGlowCreator> glowMesh;
};
