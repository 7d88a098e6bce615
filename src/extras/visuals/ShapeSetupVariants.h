#pragma once

#include "shapes/ShapeCollector.h"
#include "visuals/catalog/WallSetups.h"

// Shape setups that shape files may use, though no shape of the game does.

// A block with a tunnel drilled through it. It ignores the mesh settings and is kept after building.
class ShapeSetup_WallBasicBlock : public ShapeSetup_Wall {
	COMPONENT(ShapeSetup_WallBasicBlock, ShapeSetup_Wall)
public:
	bool CanKillNow() const override;
	bool CanWarmup() const override;

private:
	Ref<ShapeRaw> wallSquare, drillerShape;
	Ref<SceneObject> tunnelDrillerRootScaler, tunnelDimScaler;
};

class HUDSetup_Reticule : public ShapeSetupBase {
	COMPONENT(HUDSetup_Reticule, ShapeSetupBase)
public:
	void SetupReticule(float value); // clears the cached outlines
	static bool Create(const std::vector<Ref<SceneObject>>& list) { return !list.empty(); }

private:
	Ref<ShapeRawGroup> reticuleGroup;
	Ref<ShapeRaw> reticuleRing, drillerSquare;
};

class GUIHelper_Set_Bevels : public EngBehavior {
	COMPONENT(GUIHelper_Set_Bevels, EngBehavior)
	bool dummy = false;
};
