#pragma once

#include "core/runtime/KeshBehavior.h"

#include <vector>

class Camera;

// Marks a player's root object, and lists the cameras and objects that follow the screen's layout.
class PlayerRootSetup : public KeshBehavior {
	COMPONENT(PlayerRootSetup, KeshBehavior)

public:
	struct Lists {
		std::vector<Ref<Camera>> gameCameras, guiCameras;
		std::vector<Ref<SceneObject>> hideRoots;
	};
	static Lists& Shared(); // one set for all players

	static std::vector<Ref<Camera>> GetSizableCameras(); // the game cameras, then the GUI cameras
};
