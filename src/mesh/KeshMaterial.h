// One kind of surface: one to three engine materials, and which of their values are updated every frame. The originals
// are templates; each renderer takes clones and frees them again.
#pragma once

#include "engine/render/Material.h"
#include "mesh/AutoUpdateFlags.h"
#include "mesh/KeshMaterialType.h"

#include <array>
#include <vector>

class KeshMaterial {
public:
	static const Property Property_LightingTexture, Property_LaserTexture, Property_LaserTexture2, Property_RimTexture,
		Property_RimTexture2, Property_LightingScale, Property_EffectPower, Property_EffectScale,
		Property_LaserWidthPower, Property_Color, Property_UIZFlatten, Property_AmbientTexture,
		Property_AmbientUVOffset, Property_DitherTexture, Property_ScreenInfo, Property_EffectValues,
		Property_VignetPower, Property_FogColor, Property_FogInfo, Property_FogDimension, Property_FlareVignet,
		Property_FrameInfo, Property_WorldCameraInfo, Property_HDR;

	KeshMaterial(KeshMaterialType type, std::vector<Ref<Material>> materials,
				 AutoUpdateFlags flags0 = AutoUpdateFlags::None, AutoUpdateFlags flags1 = AutoUpdateFlags::None);

	const KeshMaterialType type;
	const std::vector<Ref<Material>> engOriginalMaterials;

	// Materials beyond the third use the flags of the first.
	AutoUpdateFlags autoUpdateFlags(int materialIndex) const;
	void ResetFlags() { flags_.fill(AutoUpdateFlags::All); }
	void SetFlags(AutoUpdateFlags flags) { flags_[0] = flags; }
	void SetFlags(AutoUpdateFlags flags0, AutoUpdateFlags flags1) { flags_ = {flags0, flags1, flags_[2]}; }

	// One clone of each material. A recycled clone keeps its old values, except the automatically updated ones.
	void CreateCloneMaterials(std::vector<Ref<Material>>& clonedMaterials) const;
	static void FreeClonedMaterials(std::vector<Ref<Material>>& clonedMaterials);

private:
	std::array<AutoUpdateFlags, 3> flags_;
};
