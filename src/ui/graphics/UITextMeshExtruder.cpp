#include "ui/graphics/UITextMeshExtruder.h"

#include "engine/objects/Describe.h"
#include "ui/graphics/UIFontEffectSetup.h"
#include "ui/graphics/UIGlowCreator.h"

#include <algorithm>

DESCRIBE(UITextMeshExtruder,
		 (myLabel, textColor, wantedSizeCode, overrideWantedFontSize, blendingMode, zOffset, hackScale), ())

void UITextMeshExtruder::OnWake() {
	UIEffectPars::OnWake();
	if (myLabel == nullptr) myLabel = Owner().Find<Text>();
}

void UITextMeshExtruder::OnEnabled() {
	UIEffectPars::OnEnabled();
	doScale();
	updateShaderValues();
}

void UITextMeshExtruder::OnStart() {
	UIEffectPars::OnStart();
	if (Alive(glowMesh)) glowMesh->StoreVisualPower(_curVisualPower);
}

void UITextMeshExtruder::doScale() {
	const int scale = std::max(hackScale, 1);
	Owner().SetLocalScale(Vec3::One * float(scale));
	if (!Alive(myLabel)) return;
	if (scale > 1) myLabel->SetFontSizeCode(FontSizeCode::Ignore);
	int size = overrideWantedFontSize;
	if (size < 1 && wantedSizeCode == FontSizeCode::Ignore) return;
	if (size < 1) size = Text::overrideSizes()[int(wantedSizeCode) - 1];
	myLabel->SetFontSize(size / scale);
}

void UITextMeshExtruder::GetKeshMaterial() {
	if (usedKeshMaterial) return;
	if (const auto* font = FontManager::GetFont(textColor, blendingMode)) usedKeshMaterial = font->keshMaterial;
}

void UITextMeshExtruder::SetLightingTexture() {
	const auto* font = FontManager::GetFont(textColor, blendingMode);
	if (font && Alive(myLabel) && Alive(myLabel->material))
		myLabel->material->Set(KeshMaterial::Property_LightingTexture, font->fontLightingTexture.texture);
}

void UITextMeshExtruder::createMaterials() {
	if (!Alive(myLabel)) return;
	// The label may still lack the clone, which is created early if the effect gets its power before it wakes.
	if (clonedMaterial != nullptr && myLabel->material == clonedMaterial) return;
	if (getOrCloneMaterials() == nullptr) return;
	myLabel->material = clonedMaterial;
	SetLightingTexture();
	if (!Alive(glowMesh)) return;
	const float scale = Owner().LocalScale().x;
	glowMesh->Init(UIFontEffectSetup::GetFontGlowSettings(wantedSizeCode).glowWidthOffset / (scale == 0 ? 1 : scale),
				   textColor, doGlowMesh);
}

void UITextMeshExtruder::ForceChangeColor(ColorSet color) {
	textColor = color;
	createMaterials();
	SetLightingTexture();
}

void UITextMeshExtruder::updateShaderValues() {
	createMaterials();
	if (doGlowMesh && Alive(glowMesh)) ApplyGlowSettings(UIFontEffectSetup::GetFontGlowSettings(wantedSizeCode));
	UIEffectPars::updateShaderValues();
}

void UITextMeshExtruder::Modify(VertexBuilder& builder) {
	if (Alive(myLabel))
		CreateExtrudedMesh(builder, myLabel->Rectangle(), zOffset,
						   UIFontEffectSetup::GetFontExtrudeSize(wantedSizeCode));
}
