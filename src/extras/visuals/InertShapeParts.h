#pragma once

#include "shapes/ShapeCollector.h"
#include "visuals/catalog/WallSetups.h"

// Kinds that shape files may name and that no shape of the game needs.

// A block with a tunnel drilled through it. It has no size of its own to set up, and stays.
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
	void SetupReticule(float value); // its outlines are made anew
	static bool Create(const std::vector<Ref<SceneObject>>& list) { return !list.empty(); }

private:
	Ref<ShapeRawGroup> reticuleGroup;
	Ref<ShapeRaw> reticuleRing, drillerSquare;
};

class GUIHelper_Set_Bevels : public EngBehavior {
	COMPONENT(GUIHelper_Set_Bevels, EngBehavior)
	bool dummy = false;
};

// Lists of the settings below them.
class SelectionStore : public EngBehavior {
	COMPONENT(SelectionStore, EngBehavior)
public:
	void findSettings();
	std::vector<Ref<SelectionSettings>> settings;
};
class InsetStore : public EngBehavior {
	COMPONENT(InsetStore, EngBehavior)
public:
	void findSettings();
	std::vector<Ref<InsetSettings>> settings;
};
class EdgeRuleStore : public EngBehavior {
	COMPONENT(EdgeRuleStore, EngBehavior)
public:
	void findSettings();
	std::vector<Ref<EdgeRuleSettings>> settings;
};
