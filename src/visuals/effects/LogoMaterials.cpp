/*
 * Fetches the title's two materials and gives each a lookup texture made from a color and a
 * falloff; the metal is changed in place, the glow only in its clones.
 */
#include "visuals/effects/LogoMaterials.h"

#include "mesh/KeshMaterialSetups.h"
#include "palette/TextureGenerator.h"

void LogoMaterials::Setup(ColorSet metalColor, LightningCurve metalFalloff, ColorSet glowColor, RimCurve glowFalloff) {
	materialGameLogoOriginal =
		KeshMaterialSetups::GetMaterialRef(KeshMaterialType::MetalGameLogo)->engOriginalMaterials[0];
	materialGameLogoOriginal->Set(KeshMaterial::Property_LaserTexture,
								  TextureGenerator::GetTextureByColor4Type(metalColor, metalFalloff).texture);

	// Frees the clones of an earlier call before the list is filled again.
	KeshMaterial::FreeClonedMaterials(clonedGlowMats);
	KeshMaterialSetups::GetMaterialRef(KeshMaterialType::UI_HUD_Animated)->CreateCloneMaterials(clonedGlowMats);
	clonedGlowMats[0]->Set(KeshMaterial::Property_LaserTexture,
						   TextureGenerator::GetTextureByColor4Type(glowColor, glowFalloff).texture);
}
