// The store of all material kinds. assets/Pellucor/KeshMaterial_Store names their engine materials.
#pragma once

#include "engine/objects/Component.h"
#include "mesh/KeshMaterial.h"

class KeshMaterialSetups : public Component {
	COMPONENT(KeshMaterialSetups, Component)
public:
	using KeshMaterialType = ::KeshMaterialType;
	enum class BlendingMode { Additive, Multiplicative, Solid, Darken };

	// Null for the type None. The first call loads the store.
	static KeshMaterial* GetMaterialRef(KeshMaterialType type);
	static void Warmup() { GetMaterialRef(KeshMaterialType::Rim); }
	static Ref<Material> GetEngDummyMaterial(); // draws nothing
	static bool IsValid(const KeshMaterial* mat) { return mat && !mat->engOriginalMaterials.empty(); }
	// Wraps a material that is not in the store. It gets no automatic updates.
	static KeshMaterial CreateFromEngMaterial(const Ref<Material>& mat) { return {KeshMaterialType::None, {mat}}; }

private:
	struct Store;

	Ref<Material> matTunnelRim, matLevelObject, matLevelEnemy, matLevelWall_Low, matInfinitePlaneAdd, matEdgeLaser,
		matEdgeLaser_Item, matEdgeLaserVig, matEdgeLaserFogVig, matFlareBright, matFlareSimple, matScreenEffect,
		matTriangleExplosion, mat3DLaser, matTunnelRimOpaque, matSkyboxAdditive, matSkyboxOpaque, matSkyboxItem,
		matSkyboxGrid, matUIFontExtruder, matUIFontExtruderMult, matUIImageExtruder, matUIImageRaw, matUIGlow, matUIHUD,
		matUIHUDAnim, matUIShape, matUIShapeMult, matUIShapeSolid, matUIShapeDarken, matMetalGameLogo, matDummyHidden;
};
