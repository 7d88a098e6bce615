#include "ui/hud/HUDSetups.h"

#include "core/containers/OrderedMap.h"
#include "engine/objects/Describe.h"
#include "shapes/MeshSettings.h"
#include "shapes/ShapeRawGroup.h"
#include "ui/hud/HUDItem.h"

DESCRIBE(HUDSetups, (rootForMeshStore, RootHierarchyCapacity), ())

namespace {
struct Store {
	OrderedMap<std::string, Ref<HUDItem>> createdHUDStore;
};
} // namespace

void HUDSetups::Warmup() { WarmupFrom("Pellucor/HUDSetups"); }

void HUDSetups::initSingleton() {
	for (ShapeSetupBase* setup : AllShapeSetups(Owner())) createFullMesh(*setup);
}

// A shape that fails to mesh is left out of the store.
void HUDSetups::createFullMesh(ShapeSetupBase& setup) {
	ShapeCreationInfo info;
	setup.SetupMeshCreation({});
	if (!setup.CreateMesh(info, ShapeRebuildSettings::simple2D(), RootOf(Owner()))) return;
	const ShapeRawGroup& firstGroup = *setup.Owner().FindBelow<ShapeRawGroup>();
	HUDItem& item = info.resultMeshes[0]->Add<HUDItem>();
	item.color = firstGroup.color;
	item.curve = firstGroup.falloff;
	item.brightness = firstGroup.brightness;
	PerApp<Store>().createdHUDStore.TryAdd(setup.LowerCaseName(), &item);
}

HUDItem* HUDSetups::GetOriginal(std::string_view typeName) {
	Warmup();
	return PerApp<Store>().createdHUDStore.GetOrValue(typeName, nullptr).Get();
}

std::vector<std::string> HUDSetups::getListOfAllNames() {
	Warmup();
	std::vector<std::string> names;
	for (const auto& [name, item] : PerApp<Store>().createdHUDStore) names.push_back(name);
	return names;
}
