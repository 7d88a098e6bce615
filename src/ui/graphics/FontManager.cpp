#include "ui/graphics/FontManager.h"

#include "engine/base/PerApp.h"
#include "palette/TextureGenerator.h"

#include <unordered_map>

const FontManager::KeshFontSetting* FontManager::GetFont(ColorSet color, BlendingMode blending) {
	struct Fonts {
		std::unordered_map<int, KeshFontSetting> settings; // by CreateID
	};
	auto& settings = PerApp<Fonts>().settings;
	const int id = CreateID(color, blending);
	if (const auto known = settings.find(id); known != settings.end()) return &known->second;

	KeshMaterial* material = KeshMaterialSetups::GetMaterialRef(blending == BlendingMode::Multiplicative
																	? KeshMaterialType::UIFontExtruder_Mult
																	: KeshMaterialType::UIFontExtruder);
	if (!material) return nullptr;
	return &(settings[id] = {color, material, TextureGenerator::GetTextureByColor4Type(color, MathCurve::Gamma)});
}

KeshMaterial* GUIManager::GetSpriteMaterial() {
	return KeshMaterialSetups::GetMaterialRef(KeshMaterialType::UIImageExtruder);
}

KeshMaterial* GUIManager::GetRawImageMaterial() {
	return KeshMaterialSetups::GetMaterialRef(KeshMaterialType::UIImageRaw);
}

Ref<Texture> GUIManager::GetGlowTexture(ColorSet color) {
	return TextureGenerator::GetTextureByColor4Type(color, GlowCurve::Smooth).texture;
}

ZelTexture GUIManager::GetSpriteLightingTexture(ColorSet color) {
	return TextureGenerator::GetTextureByColor4Type(color, MathCurve::Linear);
}
