#pragma once

#include "engine/render/Material.h"
#include "palette/ColorSet.h"
#include "palette/CurveTypes.h"

#include <vector>

// The two materials of the 3D title, with their lookup textures.
struct LogoMaterials {
	Ref<Material> materialGameLogoOriginal;    // the metal; shared, not cloned
	std::vector<Ref<Material>> clonedGlowMats; // the first one draws the edges

	void Setup(ColorSet metalColor, LightningCurve metalFalloff, ColorSet glowColor, RimCurve glowFalloff);
};
