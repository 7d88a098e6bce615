#include "mesh/KeshMaterial.h"

#include "mesh/EngMaterialRecycler.h"
#include "visuals/world/RenderManager.h"

const Property KeshMaterial::Property_LightingTexture("_LightingGradient");
const Property KeshMaterial::Property_LaserTexture("_LaserTex");
const Property KeshMaterial::Property_LaserTexture2("_LaserTex2");
const Property KeshMaterial::Property_RimTexture("_LightTex");
const Property KeshMaterial::Property_RimTexture2("_LightTex2");
const Property KeshMaterial::Property_LightingScale("_Brightness");
const Property KeshMaterial::Property_EffectPower("_Power");
const Property KeshMaterial::Property_EffectScale("_Scale");
const Property KeshMaterial::Property_LaserWidthPower("_Scale");
const Property KeshMaterial::Property_Color("_Color");
const Property KeshMaterial::Property_UIZFlatten("_ZFlatten");
const Property KeshMaterial::Property_AmbientTexture("_AmbTex");
const Property KeshMaterial::Property_AmbientUVOffset("_AmbUV");
const Property KeshMaterial::Property_DitherTexture("_DitherTex");
const Property KeshMaterial::Property_ScreenInfo("_ScreenInfo");
const Property KeshMaterial::Property_EffectValues("_EffectValues");
const Property KeshMaterial::Property_VignetPower("_Vignet");
const Property KeshMaterial::Property_FogColor("_fogColor");
const Property KeshMaterial::Property_FogInfo("_fogDistance");
const Property KeshMaterial::Property_FogDimension("_fogDimension");
const Property KeshMaterial::Property_FlareVignet("_VignetFlareOut");
const Property KeshMaterial::Property_FrameInfo("_FrameSign");
const Property KeshMaterial::Property_WorldCameraInfo("_worldSpaceCamPos");
const Property KeshMaterial::Property_HDR("_HDR");

// Replaces materials that failed to load with hidden ones.
static std::vector<Ref<Material>> ReplaceMissing(std::vector<Ref<Material>> materials) {
	for (Ref<Material>& material : materials) {
		if (Alive(material)) continue;
		material = New<Material>();
		material->hidden = true;
	}
	return materials;
}

KeshMaterial::KeshMaterial(KeshMaterialType type, std::vector<Ref<Material>> materials, AutoUpdateFlags flags0,
						   AutoUpdateFlags flags1)
	: type(type), engOriginalMaterials(ReplaceMissing(std::move(materials))),
	  flags_{flags0, flags1, AutoUpdateFlags::All} {}

AutoUpdateFlags KeshMaterial::autoUpdateFlags(int materialIndex) const {
	return flags_[materialIndex == 1 || materialIndex == 2 ? size_t(materialIndex) : 0];
}

void KeshMaterial::CreateCloneMaterials(std::vector<Ref<Material>>& clonedMaterials) const {
	clonedMaterials.assign(engOriginalMaterials.size(), nullptr);
	for (size_t i = 0; i < engOriginalMaterials.size(); ++i) {
		const Ref<Material> clone = EngMaterialRecycler::getUniqueEngMaterial(engOriginalMaterials[i]);
		const AutoUpdateFlags flags = autoUpdateFlags(int(i));
		if (HasMask(flags, AutoUpdateFlags::Ambient))
			clone->Set(Property_AmbientTexture, RenderManager::GetAmbientTexture().texture);
		RenderManager::RegisterMaterial(clone, flags);
		clonedMaterials[i] = clone;
	}
}

void KeshMaterial::FreeClonedMaterials(std::vector<Ref<Material>>& clonedMaterials) {
	for (const Ref<Material>& clone : clonedMaterials) {
		RenderManager::UnregisterMaterial(clone);
		EngMaterialRecycler::freeUniqueEngMaterial(clone);
	}
	clonedMaterials.clear();
}
