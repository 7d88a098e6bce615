#include "extras/ui/UISimpleColor.h"

#include "engine/canvas/Image.h"
#include "engine/objects/Describe.h"

DESCRIBE(UISimpleColor, (fillColor, image), ())

void UISimpleColor::OnWake() {
	UIEffectPars::OnWake();
	if (image == nullptr) image = Owner().Find<Image>();
}

void UISimpleColor::OnEnabled() {
	UIEffectPars::OnEnabled();
	destroyAndDisableGlowMesh();
	updateShaderValues();
}

void UISimpleColor::updateShaderValues() {
	if (!Alive(image)) return;
	const float alpha = Clamp01(GetCurrentVisualBrightness());
	if (alpha != image->color.a) image->DirtyVertices();
	image->color = {fillColor.r, fillColor.g, fillColor.b, alpha};
	image->isShown = alpha > 0;
}
