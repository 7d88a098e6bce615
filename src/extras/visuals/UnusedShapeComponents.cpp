#include "extras/visuals/UnusedShapeComponents.h"

#include "engine/base/Log.h"
#include "engine/objects/Describe.h"

DESCRIBE(ShapeSetup_WallBasicBlock, (wallSquare, drillerShape, tunnelDrillerRootScaler, tunnelDimScaler), ())
DESCRIBE(HUDSetup_Reticule, (reticuleGroup, reticuleRing, drillerSquare), ())
DESCRIBE(GUIHelper_Set_Bevels, (dummy), ())
DESCRIBE(SelectionStore, (), ())
DESCRIBE(InsetStore, (), ())
DESCRIBE(EdgeRuleStore, (), ())

bool ShapeSetup_WallBasicBlock::CanKillNow() const {
	Log::Error("CanKlllNow KEEP", Owner().name);
	return false;
}

bool ShapeSetup_WallBasicBlock::CanWarmup() const {
	Log::Error("Warmup SKIP ! this is dynamic", Owner().name);
	return false;
}

void HUDSetup_Reticule::SetupReticule(float) {
	for (ShapeRaw* source : Owner().AllBelow<ShapeRaw>()) source->clear();
}

template<class Settings> static void Find(const SceneObject& root, std::vector<Ref<Settings>>& settings) {
	settings.clear();
	for (Settings* one : root.AllBelow<Settings>())
		if (one->Owner().ActiveInHierarchy()) settings.push_back(one);
}
void SelectionStore::findSettings() { Find(Owner(), settings); }
void InsetStore::findSettings() { Find(Owner(), settings); }
void EdgeRuleStore::findSettings() { Find(Owner(), settings); }
