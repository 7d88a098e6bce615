// The materials of texts and icons, and the lookup textures that color them.
#pragma once

#include "mesh/KeshMaterialSetups.h"
#include "palette/ColorSet.h"
#include "palette/ZelTexture.h"

namespace FontManager {
using BlendingMode = KeshMaterialSetups::BlendingMode;

struct KeshFontSetting {
	ColorSet lightingColor;
	KeshMaterial* keshMaterial;
	ZelTexture fontLightingTexture;
};
constexpr int CreateID(ColorSet color, BlendingMode blending) { return int(color) + 256 * int(blending); }
const KeshFontSetting* GetFont(ColorSet color, BlendingMode blending); // null if the material is missing
} // namespace FontManager

namespace GUIManager {
KeshMaterial* GetSpriteMaterial();
KeshMaterial* GetRawImageMaterial();
Ref<Texture> GetGlowTexture(ColorSet color);
ZelTexture GetSpriteLightingTexture(ColorSet color);
} // namespace GUIManager
