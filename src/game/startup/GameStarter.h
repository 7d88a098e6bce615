#pragma once

#include "core/runtime/KeshBehavior.h"

class RectTransform;

// In a game's scene: makes a viewport, a HUD and a camera for each player of this device.
class GameStarter : public KeshBehavior {
	COMPONENT(GameStarter, KeshBehavior)

protected:
	void OnWake() override;
	void OnStart() override;

private:
	static void CreateCamera(int player, const SceneObject& prefab, SceneObject& root);

	Ref<RectTransform> prefabPlayerHUD;
	Ref<SceneObject> prefabCameraRoot; // with a camera somewhere below it; not the player's rig
};
