#include "ui/graphics/UIImageGlowExtruder.h"

#include "core/helpers/ExtensionsRectTransforms.h"
#include "engine/canvas/Image.h"
#include "engine/canvas/RawImage.h"
#include "engine/canvas/VertexBuilder.h"
#include "engine/objects/Describe.h"
#include "mesh/KeshMaterial.h"
#include "ui/graphics/FontManager.h"
#include "ui/graphics/UIGlowCreator.h"

DESCRIBE(UIImageGlowExtruder,
		 (iconType, iconHorizontal, iconVertical, image, rawImage, imageColor, zOffset, aspectMode, aspectKeep), ())

void UIImageGlowExtruder::OnWake() {
	UIEffectPars::OnWake();
	if (Source()) return;
	image = Owner().Find<Image>();
	rawImage = Owner().Find<RawImage>();
}

void UIImageGlowExtruder::OnEnabled() {
	UIEffectPars::OnEnabled();
	if (iconType == IconType::Raw) destroyAndDisableGlowMesh();
	updateShaderValues();
	adjustAspect();
}

Graphic* UIImageGlowExtruder::Source() const {
	if (Alive(image)) return image.Get();
	return Alive(rawImage) ? rawImage.Get() : nullptr;
}

void UIImageGlowExtruder::adjustAspect() {
	using namespace ExtensionsRectTransforms;
	auto& rect = dynamic_cast<RectTransform&>(Owner());
	if (aspectMode == KeepAspectMode::KeepWidth) SetHeight(rect, GetWidth(rect) / aspectKeep, AnchorType::Center);
	if (aspectMode == KeepAspectMode::KeepHeight) SetWidth(rect, GetHeight(rect) * aspectKeep, AnchorType::Center);
}

void UIImageGlowExtruder::GetKeshMaterial() {
	if (usedKeshMaterial) return;
	usedKeshMaterial = iconType == IconType::Raw ? GUIManager::GetRawImageMaterial() : GUIManager::GetSpriteMaterial();
}

void UIImageGlowExtruder::createMaterials() {
	Graphic* source = Source();
	if (clonedMaterial != nullptr || !source || getOrCloneMaterials() == nullptr) return;
	source->material = clonedMaterial;
	clonedMaterial->Set(KeshMaterial::Property_LightingTexture,
						GUIManager::GetSpriteLightingTexture(imageColor).texture);
	if (Alive(glowMesh))
		glowMesh->Init(UIFontEffectSetup::GetIconGlowSettings(iconType).glowWidthOffset, imageColor, doGlowMesh);
}

void UIImageGlowExtruder::updateShaderValues() {
	if (!Source()) return;
	createMaterials();
	UIEffectPars::updateShaderValues();
	if (Alive(glowMesh)) ApplyGlowSettings(UIFontEffectSetup::GetIconGlowSettings(iconType));
}

void UIImageGlowExtruder::Modify(VertexBuilder& builder) {
	if (const Graphic* source = Source())
		CreateExtrudedMesh(builder, source->Rectangle(), zOffset, {iconHorizontal, iconVertical});
	else
		builder.Clear();
}
