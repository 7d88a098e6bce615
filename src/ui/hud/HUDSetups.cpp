#include "ui/hud/HUDSetups.h"

#include "core/containers/OrderedMap.h"
#include "engine/objects/Describe.h"
#include "engine/resources/Resources.h"
#include "shapes/MeshSettings.h"
#include "shapes/ShapeRawGroup.h"

DESCRIBE(HUDSetups, (rootForMeshStore, RootHierarchyCapacity), ())

namespace {
struct Store {
	OrderedMap<std::string, HUDSetups::OriginalHUDItem> createdHUDStore;
	bool isAskedFor = false;
};
}

void HUDSetups::Warmup() {
	Store& store = PerApp<Store>();
	if (store.isAskedFor) return;
	store.isAskedFor = true;
	if (!Alive(instance()))
		if (const Ref<SceneObject> file = Load<SceneObject>("Pellucor/HUDSetups"); file != nullptr) Instantiate(*file);
	instance();
}

void HUDSetups::initSingleton() {
	for (ShapeSetupBase* setup : AllShapeSetups(Owner())) {
		ShapeCreationInfo info;
		setup->SetupMeshCreation({});
		if (!setup->CreateMesh(info, ShapeRebuildSettings::simple2D(), RootOf(Owner()))) continue;
		const ShapeRawGroup& look = *setup->Owner().FindBelow<ShapeRawGroup>();
		PerApp<Store>().createdHUDStore.TryAdd(setup->LowerCaseName(),
											   {info.resultMeshes[0], look.color, look.falloff, look.brightness});
	}
}

const HUDSetups::OriginalHUDItem* HUDSetups::GetOriginal(std::string_view typeName) {
	Warmup();
	return PerApp<Store>().createdHUDStore.Find(typeName);
}

std::vector<std::string> HUDSetups::getListOfAllNames() {
	Warmup();
	std::vector<std::string> names;
	for (const auto& [name, item] : PerApp<Store>().createdHUDStore) names.push_back(name);
	return names;
}
