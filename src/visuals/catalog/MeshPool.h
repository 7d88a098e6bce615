#pragma once

#include <memory>
#include <string_view>

#include "shapes/MeshSettings.h"
#include "visuals/catalog/ClonedMeshInfo.h"
#include "visuals/catalog/VisualSettings.h"

// Builds each mesh on first use, caches it as a master and hands out clones.
namespace MeshPool {
// "event" gives an invisible marker of the given size. A name that no catalog can build is logged once and gets the
// oldest cached mesh, so that the object is still visible; the result is null only if the cache is empty.
std::unique_ptr<ClonedMeshInfo> GetFromAllMeshes(std::string_view catalogName, const MeshSettings& meshSettings,
												 const VisualSettings& visSettings);

// The master. Null when no catalog can build it.
const ShapeCreationInfo* getOrCreateFromStore(std::string_view catalogName, const MeshSettings& meshSettings);
} // namespace MeshPool

// Fills the cache before the first level: every enemy and item, and the most common walls.
namespace MeshPool_Warmup {
enum class MeshType { Enemy, Items, Walls };
struct WS {
	std::string catName;
	MeshSettings ss;
	void WarmupMesh() const { MeshPool::getOrCreateFromStore(catName, ss); }
};
std::vector<WS> GetWarmupDataForType(MeshType type);
void HeatMeshCache(MeshType type);
} // namespace MeshPool_Warmup
