#pragma once

#include "ui/graphics/UIEffectBase.h"

class RectTransform;
class UIGlowCreator;

// An effect that may have a bar of light behind it.
class UIEffectPars : public UIEffectBase {
	COMPONENT(UIEffectPars, UIEffectBase)
public:
	void destroyAndDisableGlowMesh(); // for good

protected:
	void OnPowerChange() override;
	// Makes room for the glow around all that the graphic has built.
	void CreateExtrudedMesh(VertexBuilder& builder, const RectTransform& from, float depth, Vec2 size);

	bool doGlowMesh = true;
	Ref<UIGlowCreator> glowMesh;
};
