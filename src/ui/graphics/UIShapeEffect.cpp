#include "ui/graphics/UIShapeEffect.h"

#include "engine/objects/Describe.h"
#include "ui/graphics/UIShapeSolid.h"

DESCRIBE(UIShapeEffect, (blendingMode, uiShape), ())

void UIShapeEffect::OnWake() {
	UIEffectPars::OnWake();
	if (uiShape == nullptr) uiShape = Owner().Find<UIShapeSolid>();
}

void UIShapeEffect::AttachTo(UIShapeSolid& shape) {
	if (uiShape == nullptr) uiShape = &shape;
	createMaterials();
}

void UIShapeEffect::GetKeshMaterial() {
	if (usedKeshMaterial) return;
	KeshMaterialType type = KeshMaterialType::UI_Shape_Add;
	if (blendingMode == BlendingMode::Darken) type = KeshMaterialType::UI_Shape_Darken;
	if (blendingMode == BlendingMode::Solid) type = KeshMaterialType::UI_Shape_Solid;
	if (blendingMode == BlendingMode::Multiplicative) type = KeshMaterialType::UI_Shape_Mult;
	usedKeshMaterial = KeshMaterialSetups::GetMaterialRef(type);
}

void UIShapeEffect::createMaterials() {
	const Ref<Material>& clone = getOrCloneMaterials();
	if (clone != nullptr && Alive(uiShape)) uiShape->material = clone;
}

void UIShapeEffect::ForceChangeColor(ColorSet color) {
	if (Alive(uiShape)) uiShape->guiColor = color;
}
