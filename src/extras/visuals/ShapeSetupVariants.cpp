#include "extras/visuals/ShapeSetupVariants.h"

#include "engine/base/Log.h"
#include "engine/objects/Describe.h"

DESCRIBE(ShapeSetup_WallBasicBlock, (wallSquare, drillerShape, tunnelDrillerRootScaler, tunnelDimScaler), ())
DESCRIBE(HUDSetup_Reticule, (reticuleGroup, reticuleRing, drillerSquare), ())
DESCRIBE(GUIHelper_Set_Bevels, (dummy), ())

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
