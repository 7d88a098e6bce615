#pragma once

#include "ui/graphics/UIEffectPars.h"

class Image;

// Fades a plain image through its alpha. It needs no material of its own.
class UISimpleColor : public UIEffectPars {
	COMPONENT(UISimpleColor, UIEffectPars)
protected:
	void updateShaderValues() override;
	void OnWake() override;
	void OnEnabled() override;

private:
	Color fillColor{0, 0, 0, 0.5f}; // its alpha is unused: MaxShownBrightness limits the opacity
	Ref<Image> image;
};
