#include "visuals/catalog/MeshCatalog.h"

#include <algorithm>

#include "engine/objects/Describe.h"

DESCRIBE(MeshSetups_Enemy, (rootForMeshStore, RootHierarchyCapacity), ())
DESCRIBE(MeshSetups_Items, (rootForMeshStore, RootHierarchyCapacity), ())
DESCRIBE(MeshSetups_Walls, (rootForMeshStore, RootHierarchyCapacity), ())

void MeshCatalog::Populate(SceneObject& store) {
	store_ = &store;
	populatedShapes.clear();
	for (ShapeSetupBase* setup : AllShapeSetups(store)) populatedShapes.push_back({setup->LowerCaseName(), setup});
}

std::vector<std::string> MeshCatalog::Names() const {
	std::vector<std::string> names;
	for (const Entry& entry : populatedShapes) names.push_back(entry.name);
	return names;
}

bool MeshCatalog::createAlwaysNew(ShapeCreationInfo& outInfo, std::string_view refName,
								  const MeshSettings& meshSettings) {
	const auto found = std::ranges::find(populatedShapes, refName, &Entry::name);
	if (found == populatedShapes.end() || !Alive(found->setup)) return false;
	ShapeSetupBase& setup = *found->setup;
	setup.SetupMeshCreation(meshSettings);
	const bool isBuilt = setup.CreateMesh(outInfo, ShapeRebuildSettings::wall3D(), RootOf(*store_));
	if (isBuilt && setup.CanKillNow()) Destroy(setup.Owner());
	return isBuilt;
}
