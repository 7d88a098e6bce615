#pragma once

#include "core/runtime/KeshBehavior.h"

class RectTransform;

// Marks a game instance that is a child of its starter.
class AttachedGame : public KeshBehavior {
	COMPONENT(AttachedGame, KeshBehavior)
};

// In a game's scene: creates a viewport, a HUD and a camera for each local player.
class GameStarter : public KeshBehavior {
	COMPONENT(GameStarter, KeshBehavior)

public:
	void AwakeFinish(); // destroys the attached game

protected:
	void OnWake() override;
	void OnStart() override;

private:
	static void CreateCamera(int player, const SceneObject& prefab, SceneObject& root);

	Ref<RectTransform> prefabPlayerHUD;
	Ref<SceneObject> prefabCameraRoot; // contains a camera; this is not the player's rig
};
