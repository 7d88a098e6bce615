// What texts and icons are drawn with: a kind of material and a texture that gives their light its colour.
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
const KeshFontSetting* GetFont(ColorSet color, BlendingMode blending); // none while there is no such material
}

namespace GUIManager {
KeshMaterial* GetSpriteMaterial();
KeshMaterial* GetRawImageMaterial();
Ref<Texture> GetGlowTexture(ColorSet color);
ZelTexture GetSpriteLightingTexture(ColorSet color);
}
