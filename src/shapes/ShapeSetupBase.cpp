/*
 * Builds the mesh of one shape through its collector, and lists the shapes of a store without
 * duplicates. A failed build is reported and returned as false.
 */
#include "shapes/ShapeSetupBase.h"

#include <algorithm>

#include "engine/objects/Describe.h"
#include "shapes/ShapeBase.h"
#include "shapes/ShapeCollector.h"
#include "shapes/ShapeRawGroup.h"

DESCRIBE(ShapeSetupBase, (), ())
DESCRIBE(ShapeSetup_Generic, (), ())
DESCRIBE(GUISetup_Generic, (), ())
DESCRIBE(HUDSetup_Generic, (), ())

ShapeCollector* ShapeSetupBase::Shape() const { return Owner().Find<ShapeCollector>(); }

bool ShapeSetupBase::CreateMesh(ShapeCreationInfo& outInfo, const ShapeRebuildSettings& settings,
								SceneObject* rootForMeshes) {
	ShapeCollector* shape = Shape();
	const bool isBuilt = shape && shape->CreateRuntime(outInfo, settings, rootForMeshes);
	// The cached outlines are dropped after a failed build too, so the next build computes them
	// afresh.
	for (ShapeRawGroup* group : Owner().AllBelow<ShapeRawGroup>()) group->forceFreeAll();
	if (!isBuilt) ReportShapeFault(*this, shape ? "it produced no mesh" : "it has no collector");
	return isBuilt;
}

std::vector<ShapeSetupBase*> AllShapeSetups(const SceneObject& store) {
	std::vector<ShapeSetupBase*> setups = store.AllBelow<ShapeSetupBase>();
	// A setup goes if one behind it has the same name, ignoring case: Orb, Ring, orb leaves Ring,
	// orb.
	std::erase_if(setups, [&](const ShapeSetupBase* setup) {
		return std::any_of(std::ranges::find(setups, setup) + 1, setups.end(), [&](const ShapeSetupBase* later) {
			return later->LowerCaseName() == setup->LowerCaseName();
		});
	});
	return setups;
}
