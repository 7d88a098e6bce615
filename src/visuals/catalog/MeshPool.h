#pragma once

#include <memory>
#include <string_view>

#include "shapes/MeshSettings.h"
#include "visuals/catalog/ClonedMeshInfo.h"
#include "visuals/catalog/VisualSettings.h"

// Builds each mesh once, when it is first asked for, and hands out copies.
namespace MeshPool {
// "event" gives an invisible marker of that size. A name that no catalogue can build gives some other mesh, so that the
// player sees that something is there; none only when nothing was ever built.
std::unique_ptr<ClonedMeshInfo> GetFromAllMeshes(std::string_view catalogName, const MeshSettings& meshSettings,
												 const VisualSettings& visSettings);

// None when nothing can build it.
const ShapeCreationInfo* getOrCreateFromStore(std::string_view catalogName, const MeshSettings& meshSettings);
}

// What is built before the first level: every enemy and item, and the walls that levels begin with.
namespace MeshPool_Warmup {
enum class MeshType { Enemy, Items, Walls };
struct WS {
	std::string catName;
	MeshSettings ss;
	void WarmupMesh() const { MeshPool::getOrCreateFromStore(catName, ss); }
};
std::vector<WS> GetWarmupDataForType(MeshType type);
void HeatMeshCache(MeshType type);
}
