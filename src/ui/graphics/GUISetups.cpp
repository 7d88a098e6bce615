#include "ui/graphics/GUISetups.h"

#include <map>

#include "engine/base/Log.h"
#include "engine/objects/Describe.h"
#include "shapes/MeshSettings.h"

DESCRIBE(GUISetups, (rootForMeshStore, RootHierarchyCapacity), ())

namespace {
struct Store {
	std::map<std::string, GUISetups::OriginalGUIItem, std::less<>> createdGUIStore;
};
} // namespace

void GUISetups::Warmup() { WarmupFrom("Pellucor/GUISetups"); }

void GUISetups::initSingleton() {
	auto& items = PerApp<Store>().createdGUIStore;
	for (ShapeSetupBase* setup : AllShapeSetups(Owner())) {
		ShapeCreationInfo info;
		setup->SetupMeshCreation({});
		if (!setup->CreateMesh(info, ShapeRebuildSettings::fastMeshAndShape(), RootOf(Owner()))) continue;
		for (size_t i = 0; i < info.fastMeshes.size(); i++) {
			const std::string& name = info.resultRefnames[i];
			if (items.contains(name)) Log::Warning("duplicate shape name; the later shape replaces the earlier", name);
			items.insert_or_assign(name,
								   OriginalGUIItem{std::move(info.fastMeshes[i]),
												   std::move(info.stripListOfStripsOfPoints[i]), info.stripOOBBs[i]});
		}
	}
}

const GUISetups::OriginalGUIItem* GUISetups::GetOriginal(std::string_view typeName) {
	Warmup();
	const auto& items = PerApp<Store>().createdGUIStore;
	const auto found = items.find(typeName);
	return found == items.end() ? nullptr : &found->second;
}
