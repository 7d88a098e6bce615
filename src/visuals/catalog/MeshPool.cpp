#include "visuals/catalog/MeshPool.h"

#include <set>

#include "core/containers/OrderedMap.h"
#include "engine/base/Log.h"
#include "engine/base/PerApp.h"
#include "mesh/KeshMaterialSetups.h"
#include "visuals/catalog/MeshCatalog.h"

namespace {
struct Pool {
	OrderedMap<uint32_t, std::unique_ptr<ShapeCreationInfo>> storedMeshPool;
	OrderedMap<std::string, uint32_t> cachedString2UniqueID;
	std::set<std::string, std::less<>> reportedMissing;
	Ref<SceneObject> rootForInstantiated;

	SceneObject& Root() {
		if (!Alive(rootForInstantiated)) {
			rootForInstantiated = SceneObject::New("Meshes");
			rootForInstantiated->SetPersistent();
		}
		return *rootForInstantiated;
	}

	// The oldest visible master, if there is one.
	const ShapeCreationInfo* FallbackFor(std::string_view missingName) {
		if (reportedMissing.emplace(missingName).second) Log::Error("no mesh: " + std::string(missingName));
		for (const auto& [key, stored] : storedMeshPool) {
			if (!stored->resultMeshes.empty()) return stored.get();
		}
		return nullptr;
	}

	// Only the low 16 bits of the settings' id reach the key; settings that collide share a mesh.
	uint32_t GenerateUniqueID(std::string_view meshName, const MeshSettings& meshSettings) {
		const uint32_t* known = cachedString2UniqueID.Find(meshName);
		const uint32_t id = known ? *known : uint32_t(cachedString2UniqueID.Count()) + 1;
		if (!known) cachedString2UniqueID.TryAdd(std::string(meshName), id);
		return id + meshSettings.CalcUniqueID() * 65536;
	}
};

template<class Catalog> bool TryCreate(ShapeCreationInfo& info, std::string_view name, const MeshSettings& settings) {
	return Catalog::IsInitialized() && Alive(Catalog::instance()) &&
		   Catalog::instance()->createAlwaysNew(info, name, settings);
}

const ShapeCreationInfo& GetEvent(std::string_view name, const MeshSettings& settings) {
	Pool& pool = PerApp<Pool>();
	const uint32_t key = pool.GenerateUniqueID(name, settings);
	if (const auto* stored = pool.storedMeshPool.Find(key)) return **stored;
	auto info = std::make_unique<ShapeCreationInfo>();
	const Vec2 dim = settings.dim;
	const Vec3 corner = {dim.x, dim.y, settings.extrusionDepth};
	info->resultRefnames = {"event"};
	info->origFullOOOBB = OOBB_3D_Thin(-corner);
	info->origFullOOOBB.Update_SLOW(corner);
	info->origStripOOOBB = OOBB_2D_Thin(-dim, dim);
	info->meshOOBBs = {info->origFullOOOBB};
	info->stripOOBBs = {info->origStripOOOBB};
	info->stripListOfStripsOfPoints = {{{-dim, {-dim.x, dim.y}, dim, {dim.x, -dim.y}}}};
	const ShapeCreationInfo& master = *info;
	pool.storedMeshPool.TryAdd(key, std::move(info));
	return master;
}
} // namespace

namespace MeshPool {
const ShapeCreationInfo* getOrCreateFromStore(std::string_view catalogName, const MeshSettings& meshSettings) {
	Pool& pool = PerApp<Pool>();
	const uint32_t key = pool.GenerateUniqueID(catalogName, meshSettings);
	if (const auto* stored = pool.storedMeshPool.Find(key)) return stored->get();
	auto info = std::make_unique<ShapeCreationInfo>();
	if (!TryCreate<MeshSetups_Enemy>(*info, catalogName, meshSettings) &&
		!TryCreate<MeshSetups_Items>(*info, catalogName, meshSettings) &&
		!TryCreate<MeshSetups_Walls>(*info, catalogName, meshSettings))
		return nullptr;
	for (const Ref<SceneObject>& mesh : info->resultMeshes) mesh->Add<MeshRendererLinker>();
	for (const Ref<SceneObject>& mesh : info->explosionMeshes) mesh->Add<MeshRendererLinker>();
	const ShapeCreationInfo* master = info.get();
	pool.storedMeshPool.TryAdd(key, std::move(info));
	return master;
}

std::unique_ptr<ClonedMeshInfo> GetFromAllMeshes(std::string_view catalogName, const MeshSettings& meshSettings,
												 const VisualSettings& visSettings) {
	Pool& pool = PerApp<Pool>();
	if (catalogName == "event")
		return std::make_unique<ClonedMeshInfo>(GetEvent(catalogName, meshSettings), &pool.Root());
	const ShapeCreationInfo* master = getOrCreateFromStore(catalogName, meshSettings);
	if (!master) master = pool.FallbackFor(catalogName);
	if (!master) return nullptr;
	auto clone = std::make_unique<ClonedMeshInfo>(*master, &pool.Root());
	if (!Alive(clone->refMeshLinker)) return clone;
	clone->refMeshLinker->ChangeRenderingMode(MeshRendererLinker::RenderingMode::Game3D);
	clone->refMeshLinker->SetKeshMaterial(KeshMaterialSetups::GetMaterialRef(visSettings.mainMaterial), visSettings);
	clone->refMeshLinker->ShowAllMeshRenderers();
	return clone;
}
} // namespace MeshPool

std::vector<MeshPool_Warmup::WS> MeshPool_Warmup::GetWarmupDataForType(MeshType type) {
	if (type == MeshType::Walls) {
		const auto wall = [](const char* name, Vec2 dim) { return WS{name, MeshSettings::emptyDim(dim)}; };
		return {wall("wall_square", {2, 4}),
				wall("wall_square", {1, 6.2f}),
				wall("wall_square", {2.5f, 6.2f}),
				wall("wall_square", {9.2f, 1}),
				wall("wall_square", {3, 6.2f}),
				wall("wall_square", {3.5f, 6.2f}),
				wall("wall_triangle_hole", {12.4f, 12.4f}),
				wall("wall_square", {0, 0}),
				wall("wall_hexagon", {2.77f, 2.13f}),
				wall("wall_hexagon", {0, 0})};
	}
	const MeshCatalog* catalog = nullptr;
	if (type == MeshType::Enemy) catalog = MeshSetups_Enemy::instance().Get();
	if (type == MeshType::Items) catalog = MeshSetups_Items::instance().Get();
	std::vector<WS> all;
	if (catalog)
		for (const std::string& name : catalog->Names()) all.push_back({name, {}});
	return all;
}

void MeshPool_Warmup::HeatMeshCache(MeshType type) {
	for (const WS& one : GetWarmupDataForType(type)) one.WarmupMesh();
}
