/*
 * Turns the FlareMeshParameters children into named meshes and answers lookups by name. Each
 * lookup goes through FindFlare, which first makes sure that the singleton exists and then
 * searches one shared table. Next to the mesh, the table keeps the half streak angle, which the
 * flare templates use as their rotation step.
 */
#include "visuals/flares/FlareGenerator.h"

#include "core/helpers/SceneObjects.h"
#include "engine/objects/Describe.h"
#include "mesh/KeshMaterialSetups.h"
#include "mesh/MeshData.h"
#include "mesh/MeshHelper.h"
#include "visuals/flares/FlareMeshParameters.h"

#include <map>
#include <stdexcept>

DESCRIBE(FlareGenerator, (), ())

namespace {
// std::less<> lets find() take a string_view without building a string.
struct FlareMeshes : std::map<std::string, MeshHelper, std::less<>> {};

MeshHelper* FindFlare(std::string_view refName) {
	FlareGenerator::instance(); // builds the table if the generator hasn't started yet
	FlareMeshes& meshes = PerApp<FlareMeshes>();
	const auto found = meshes.find(refName);
	return found == meshes.end() ? nullptr : &found->second;
}
} // namespace

void FlareGenerator::initSingleton() {
	FlareMeshes& meshes = PerApp<FlareMeshes>();
	// A filled table is kept, so running this again doesn't rebuild meshes that are in use.
	if (!meshes.empty()) return;
	MeshData scratch;
	for (const FlareMeshParameters* child : GetComponentsInChildLevelOnly<FlareMeshParameters>(Owner(), true)) {
		const FlareSettings& settings = child->settings();
		createFlare(scratch, settings);
		// Children with the same refName share one entry, and the later child writes over the
		// earlier.
		MeshHelper& mesh = meshes[settings.refName];
		mesh.SetFrom(&scratch, MeshHelper::I_V_UV | MeshHelper::UploadMesh);
		mesh.customStoredValue_HalfStreakAngle = settings.HalfStreakAngle();
	}
}

Ref<Mesh> FlareGenerator::GetFlare(std::string_view refName) {
	MeshHelper* flare = FindFlare(refName);
	return flare ? flare->GetMesh() : nullptr;
}

float FlareGenerator::GetHalfAngleStepBetweenStreaks(std::string_view refName) {
	const MeshHelper* flare = FindFlare(refName);
	if (!flare) throw std::out_of_range("no flare mesh named " + std::string(refName));
	return flare->customStoredValue_HalfStreakAngle;
}

const KeshMaterial* FlareGenerator::FlareMaterialBright() {
	return KeshMaterialSetups::GetMaterialRef(KeshMaterialType::ScreenFlareBright);
}

const KeshMaterial* FlareGenerator::FlareMaterialSimple() {
	return KeshMaterialSetups::GetMaterialRef(KeshMaterialType::ScreenFlareSimple);
}
