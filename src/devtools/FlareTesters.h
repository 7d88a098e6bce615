// Lens flares and volume lasers outside a game. The scene needs Prefabs/Flares and Prefabs/PlayerRig.
#pragma once

#include "core/runtime/EngBehavior.h"
#include "visuals/flares/FlareUpdateSettings.h"

class Camera;
class VolumeLaser;

// Shows the flare of a passing laser at its object, shining along the object's forward axis.
class debugFlareTester : public EngBehavior {
	COMPONENT(debugFlareTester, EngBehavior)

public:
	static Vec2 sizeAtDistance(float fov, float distance); // of a square view; `fov` in degrees
	static Bounds CalcFrustumBounds(const Camera& camera); // in world space

	ColorSet color = ColorSet::Brown;
	float testGroupBrightness = 1, testGroupScale = 1;
	int FlareGroupClip_ID = 0;

private:
	void OnEnabled() override;
	void OnDisabled() override { FlareGroupClip_ID = 0; } // a group that gets no update ends by itself
	void OnFrame() override;

	FlareUpdateSettings updateClip;
};

// Ticks all flares and lasers, as the game does at the end of its frame.
class debugFlareUpdator : public EngBehavior {
	COMPONENT(debugFlareUpdator, EngBehavior)
	void OnLateFrame() override;
};

// A laser along its object's forward axis, in the color of the debugFlareTester beside it.
class debugLassrBeam : public EngBehavior {
	COMPONENT(debugLassrBeam, EngBehavior)
	void OnStart() override;
	void OnFrame() override;
	void OnDestroyed() override;

	float length = 2;
	VolumeLaser* laser = nullptr;
};
