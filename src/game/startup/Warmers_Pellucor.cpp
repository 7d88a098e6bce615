/*
 * Fills the caches and pools that the tunnel game draws on, spread over several steps so that the
 * intro can run between them. The mesh work is cut into four phases, which WarmNow() looks up in a
 * table and runs under Guarded(). The phases are plain functions, so the templates of phase 0
 * reach them through the shared MeshPhases. Phases 2 and 3 build on the catalogs that phase 1
 * warms.
 */
#include "game/startup/Warmers_Pellucor.h"

#include "audio/AudioStore.h"
#include "engine/objects/Describe.h"
#include "engine/objects/Guard.h"
#include "game/level/ai/AISetup.h"
#include "game/level/objects/LevelObject.h"
#include "game/level/objects/Locator.h"
#include "game/level/objects/Locator_Mover.h"
#include "game/rims/VisualSetup.h"
#include "game/tunnel/BitSetup.h"
#include "game/tunnel/Lerper.h"
#include "game/tunnel/TurnSetup.h"
#include "game/tunnel/WorldBit.h"
#include "mesh/KeshMaterialSetups.h"
#include "palette/CurveRimStripesStore.h"
#include "palette/CurveStores.h"
#include "palette/TextureGenerator.h"
#include "persistence/services/FileIO_Licenses.h"
#include "ui/graphics/GUISetups.h"
#include "ui/hud/HUDSetups.h"
#include "visuals/catalog/MeshCatalog.h"
#include "visuals/catalog/MeshPool.h"
#include "visuals/flares/FlareAnimation.h"
#include "visuals/lasers/VolumeLaser.h"
#include "visuals/lasers/VolumeLaserManager.h"
#include "visuals/world/SkyboxCreator.h"

DESCRIBE(Warmer_Pellucor_ShadersAndCurves, (), ())
DESCRIBE(Warmer_Pellucor_Tex1, (warmAllAtOnce), ())
DESCRIBE(Warmer_Pellucor_Meshes, (prefabWarmup), ())
DESCRIBE(Warmer_Pellucor_Meshes2, (), ())
DESCRIBE(Warmer_Pellucor_Meshes3, (), ())
DESCRIBE(Warmer_Pellucor_Meshes4, (), ())
DESCRIBE(Warmer_Pellucor_Final, (), ())

namespace {
using MeshPool_Warmup::HeatMeshCache;
using MeshPool_Warmup::MeshType;

struct MeshPhases {
	std::vector<Ref<SceneObject>> prefabWarmup;
};

// Each store reads its file at the first request.
void LoadCurveStores() {
	// One request per store is enough; the returned curve isn't used.
	CurveBarStripesStore::GetCurve(BarCurve::Stripes);
	CurveColorHelperStore::GetCurve(ColorHelperCurve::Hue1);
	CurveGlowStore::GetCurve(GlowCurve::Fast);
	CurveLightningStore::GetCurve(LightningCurve::Laser2);
	CurveMathStore::GetCurve(MathCurve::Linear);
	CurveRimStripesStore::GetCurve(RimCurve::CenterLaser);
}

void FillObjectPools() {
	VisualSetup::Warmup(80);
	RimSetup::Warmup(100);
	BitSetup::Warmup(80);
	WorldBit::Warmup(80);
	EdgeMesh::Warmup(100);
	TurnSetup::Warmup(80);
	Lerper::Warmup(45);
	Locator::Warmup(30);
	Locator_Mover::Warmup(30);
	AISetup::Warmup(50);
}

void WarmTemplatesAndIcons() {
	// The list is empty until Warmer_Pellucor_Meshes::Work() has stored it, and templates that are
	// no longer alive are skipped.
	for (const Ref<SceneObject>& source : PerApp<MeshPhases>().prefabWarmup)
		if (Alive(source)) Instantiate(*source);
	HUDSetups::Warmup();
}

void WarmEffectsAndCatalogs() {
	GUISetups::Warmup();
	{
		// The block ends the warming mode before the catalogs below are warmed.
		const GlobalPoolWarmingMode warming;
		VolumeLaser::Warmup(50);
		VolumeLaserManager::WarmupLasers();
		FlareAnimation::Warmup(100);
	}
	MeshSetups_Items::Warmup();
	MeshSetups_Enemy::Warmup();
	MeshSetups_Walls::Warmup();
	// Only the item meshes are heated here. The enemies and walls follow in phases 2 and 3, which
	// make the same test and skip their cache if the catalog isn't initialized.
	if (MeshSetups_Items::IsInitialized()) HeatMeshCache(MeshType::Items);
}

void WarmEnemies() {
	if (MeshSetups_Enemy::IsInitialized()) HeatMeshCache(MeshType::Enemy);
}

void WarmWallsAndSkybox() {
	if (MeshSetups_Walls::IsInitialized()) HeatMeshCache(MeshType::Walls);
	SkyboxCreator::Warmup();
}
} // namespace

void Warmer_Pellucor_ShadersAndCurves::Work() {
	// Guarded on its own, so that an error in the license texts doesn't cost the curves, sounds
	// and pools below.
	Guarded(*this, &FileIO_Licenses::initLicenses);
	LoadCurveStores();
	AudioStore::Get();
	// Lives to the end of Work(), so it covers all of FillObjectPools().
	const GlobalPoolWarmingMode warming;
	FillObjectPools();
}

void Warmer_Pellucor_Tex1::Work() {
	if (warmAllAtOnce)
		TextureGenerator::WarmupRemaining();
	else
		TextureGenerator::WarmupNext();
}

void Warmer_Pellucor_Meshes::Work() {
	// Must come before WarmNow(0), whose first function reads the list.
	PerApp<MeshPhases>().prefabWarmup = prefabWarmup;
	KeshMaterialSetups::Warmup();
	WarmNow(0);
}

void Warmer_Pellucor_Meshes::WarmNow(int phase) {
	constexpr void (*PHASES[])() = {WarmTemplatesAndIcons, WarmEffectsAndCatalogs, WarmEnemies, WarmWallsAndSkybox};
	// A phase outside 0 to 3 does nothing.
	if (phase >= 0 && phase < std::ssize(PHASES)) Guarded("mesh warm-up phase " + std::to_string(phase), PHASES[phase]);
}

void Warmer_Pellucor_Meshes4::WorkAfterGate() {
	const GlobalPoolWarmingMode warming;
	LevelObject::Warmup(80);
}

// Does the kinds that Warmer_Pellucor_Tex1 leaves over when warmAllAtOnce is off.
void Warmer_Pellucor_Final::Work() { TextureGenerator::WarmupRemaining(); }
