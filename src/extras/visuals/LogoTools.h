// Small companions of the 3D title that no scene of the game uses.
#pragma once

#include "core/runtime/EngBehavior.h"
#include "core/runtime/KeshBehavior.h"
#include "engine/objects/SceneObject.h"
#include "visuals/effects/LogoMaterials.h"

// Marks an object as the title.
class GameLogo : public KeshBehavior {
	COMPONENT(GameLogo, KeshBehavior)
};

// An authoring tool that assembles a title from a set of letter objects.
class LogoPosition_Pellucor : public EngBehavior {
	COMPONENT(LogoPosition_Pellucor, EngBehavior)

public:
	void build() { materials.Setup(metalColor, metalFalloff, color, falloff); }
	// Copies the object below `fromRoot` that is named after the letter, in lower case, to `rootBuilt`. Null if
	// missing.
	Ref<SceneObject> getLetter(const SceneObject& fromRoot, char l) const;

	Ref<SceneObject> rootBuilt;
	LogoMaterials materials;

private:
	RimCurve falloff = RimCurve::Wall1;
	ColorSet color = ColorSet::Green;
	LightningCurve metalFalloff = LightningCurve::Laser1;
	ColorSet metalColor = ColorSet::Green;
};

// Tumbles its object at a constant rate, also while the game is paused.
class AnimRotateBonus : public KeshBehavior, public IKeshUpdate_UpdateSingle {
	COMPONENT(AnimRotateBonus, KeshBehavior)
	void OnUpdate() override;

	Vec3 angles{1.13f, 2.2f, 2.89f}; // degrees per tenth of a second
};
