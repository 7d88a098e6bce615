#include "ui/hud/HUDItem.h"

#include "engine/objects/Describe.h"
#include "game/player/Player.h"
#include "math/Lerpers.h"
#include "mesh/KeshMaterial.h"
#include "mesh/KeshMaterialSetups.h"
#include "palette/TextureGenerator.h"

DESCRIBE(HUDItem, (color, curve, brightness), ())

float HUDItem::TARGETABLE_LIFETIME() { return Lerpers::LinearRemap(Player::CurSpeed(), 20.0f, 150.0f, 1.0f, 0.15f); }

MeshRenderer& HUDItem::myMeshRenderer() {
	if (mr == nullptr) mr = Owner().Find<MeshRenderer>();
	return *mr;
}

void HUDItem::Init() {
	const KeshMaterial* kind = KeshMaterialSetups::GetMaterialRef(KeshMaterialType::UI_HUD);
	if (!kind || !clonedMaterials.empty()) return;
	kind->CreateCloneMaterials(clonedMaterials);
	myMeshRenderer().materials = clonedMaterials;
	SetupMaterial(brightness, color);
}

void HUDItem::OnDestroyed() { KeshMaterial::FreeClonedMaterials(clonedMaterials); }

void HUDItem::Reset() {
	lifeTime = 0;
	maxLifetime = INFINITE_LIFETIME;
	SetVisibility(false);
}

bool HUDItem::SetVisibility(bool visible) {
	myMeshRenderer().SetEnabled(visible);
	return visible;
}

void HUDItem::SetupMaterial(float bright, ColorSet newColor) {
	brightness = bright;
	color = newColor;
	if (clonedMaterials.empty()) return;
	Material& material = *clonedMaterials.front();
	material.Set(KeshMaterial::Property_LaserTexture, TextureGenerator::GetTextureByColor4Type(color, curve).texture);
	material.Set(KeshMaterial::Property_LightingScale, brightness);
}
