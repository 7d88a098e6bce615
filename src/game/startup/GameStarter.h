#pragma once

#include "core/runtime/KeshBehavior.h"

class RectTransform;

// Marks a game that lies below its starter.
class AttachedGame : public KeshBehavior {
	COMPONENT(AttachedGame, KeshBehavior)
};

// In a game's scene: makes a viewport, a HUD and a camera for each player of this device.
class GameStarter : public KeshBehavior {
	COMPONENT(GameStarter, KeshBehavior)

public:
	void AwakeFinish(); // takes the attached game away

protected:
	void OnWake() override;
	void OnStart() override;

private:
	static void CreateCamera(int player, const SceneObject& prefab, SceneObject& root);

	Ref<RectTransform> prefabPlayerHUD;
	Ref<SceneObject> prefabCameraRoot; // with a camera somewhere below it; not the player's rig
};
