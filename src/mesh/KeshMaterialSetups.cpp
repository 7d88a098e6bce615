#include "mesh/KeshMaterialSetups.h"

#include "engine/base/Log.h"
#include "engine/base/PerApp.h"
#include "engine/objects/Describe.h"
#include "engine/resources/Resources.h"

#include <memory>

DESCRIBE(KeshMaterialSetups,
		 (matTunnelRim, matLevelObject, matLevelEnemy, matLevelWall_Low, matInfinitePlaneAdd, matEdgeLaser,
		  matEdgeLaser_Item, matEdgeLaserVig, matEdgeLaserFogVig, matFlareBright, matFlareSimple, matScreenEffect,
		  matTriangleExplosion, mat3DLaser, matTunnelRimOpaque, matSkyboxAdditive, matSkyboxOpaque, matSkyboxItem,
		  matSkyboxGrid, matUIFontExtruder, matUIFontExtruderMult, matUIImageExtruder, matUIImageRaw, matUIGlow,
		  matUIHUD, matUIHUDAnim, matUIShape, matUIShapeMult, matUIShapeSolid, matUIShapeDarken, matMetalGameLogo,
		  matDummyHidden),
		 ())

struct KeshMaterialSetups::Store {
	std::array<std::unique_ptr<KeshMaterial>, size_t(KeshMaterialType::Last)> kinds;

	Store() {
		Ref<KeshMaterialSetups> setups = Load<KeshMaterialSetups>("Pellucor/KeshMaterial_Store");
		if (setups == nullptr) {
			Log::Error("No materials", "Pellucor/KeshMaterial_Store");
			setups = New<KeshMaterialSetups>();
		}
		Fill(*setups);
	}

	void Fill(const KeshMaterialSetups& s) {
		using enum ::KeshMaterialType;
		using Flags = AutoUpdateFlags;
		const auto add = [this](KeshMaterialType type, Flags flags, const Ref<Material>& material) {
			kinds[size_t(type)] = std::make_unique<KeshMaterial>(type, std::vector{material}, flags);
		};
		// Solids get a second material for their glowing edges.
		const auto addSolid = [&](KeshMaterialType type, const Ref<Material>& material) {
			kinds[size_t(type)] = std::make_unique<KeshMaterial>(type, std::vector{material, s.matEdgeLaser_Item},
																 Flags::All_Ambient, Flags::All);
		};
		add(Rim, Flags::All, s.matTunnelRim);
		add(RimOpaque, Flags::All, s.matTunnelRimOpaque);
		add(InfinitePlane, Flags::All, s.matInfinitePlaneAdd);
		add(Collectible, Flags::All, s.matLevelObject);
		add(EdgeLaser, Flags::FrameInfo, s.matEdgeLaser);
		add(EdgeLaser_Item, Flags::All, s.matEdgeLaser_Item);
		add(EdgeLaser_Vig, Flags::All, s.matEdgeLaserVig);
		add(EdgeLaser_Fog_Vig, Flags::All, s.matEdgeLaserFogVig);
		add(EdgeLaser_Fog2_Vig, Flags::All_Fog2, s.matEdgeLaserFogVig);
		add(ScreenFlareBright, Flags::All, s.matFlareBright);
		add(ScreenFlareSimple, Flags::All, s.matFlareSimple);
		add(ScreenEffect, Flags::None, s.matScreenEffect);
		add(TriangleExplosion, Flags::None, s.matTriangleExplosion);
		add(FreeLaser, Flags::All, s.mat3DLaser);
		addSolid(LevelObjects, s.matLevelObject);
		addSolid(LevelEnemy, s.matLevelEnemy);
		addSolid(LevelWalls, s.matLevelWall_Low);
		add(SkyboxAdditive, Flags::All, s.matSkyboxAdditive);
		add(SkyboxOpaque, Flags::All, s.matSkyboxOpaque);
		add(SkyboxItem, Flags::All, s.matSkyboxItem);
		add(SkyboxGrid, Flags::All, s.matSkyboxGrid);
		add(UIFontExtruder, Flags::None, s.matUIFontExtruder);
		add(UIFontExtruder_Mult, Flags::None, s.matUIFontExtruderMult);
		add(UIImageExtruder, Flags::None, s.matUIImageExtruder);
		add(UIImageRaw, Flags::None, s.matUIImageRaw);
		add(UIGlow, Flags::None, s.matUIGlow);
		add(UI_HUD, Flags::None, s.matUIHUD);
		add(UI_HUD_Animated, Flags::None, s.matUIHUDAnim);
		add(UI_Shape_Add, Flags::None, s.matUIShape);
		add(UI_Shape_Mult, Flags::None, s.matUIShapeMult);
		add(UI_Shape_Solid, Flags::None, s.matUIShapeSolid);
		add(UI_Shape_Darken, Flags::None, s.matUIShapeDarken);
		add(MetalGameLogo, Flags::None, s.matMetalGameLogo);
		add(MatDummyHidden, Flags::None, s.matDummyHidden);
	}
};

KeshMaterial* KeshMaterialSetups::GetMaterialRef(KeshMaterialType type) {
	return PerApp<Store>().kinds.at(size_t(type)).get();
}

Ref<Material> KeshMaterialSetups::GetEngDummyMaterial() {
	const KeshMaterial* hidden = GetMaterialRef(KeshMaterialType::MatDummyHidden);
	return hidden ? hidden->engOriginalMaterials[0] : nullptr;
}
