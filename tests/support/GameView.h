#pragma once

#include "engine/resources/Resources.h"
#include "game/player/Player.h"
#include "support/TestApp.h"
#include "visuals/flares/FlareGroups.h"
#include "visuals/flares/FlareManager.h"

// The player's view camera with lasers and flares, but no game around it: nothing moves unless the test moves it. The
// camera is turned and far from the origin, so that mixing up view space and world space shows.
class GameView : public TestApp {
public:
	GameView() {
		Instantiate(*Load<SceneObject>("Prefabs/Flares"));
		const Ref<SceneObject> rig = Instantiate(*Load<SceneObject>("Prefabs/PlayerRig"));
		rig->SetLocalPosition({40, -25, 120});
		rig->SetLocalRotation(Euler({20, 80, 35}));
		Step();
	}

	Camera& ViewCam() const { return *Player::GetViewCam(); }
	Vec3 ToWorld(Vec3 inView) const { return TransformPoint(ViewCam().Owner().ToWorld(), inView); }

	// The flare steps at the end of a frame.
	void TickFlares(float gameTick = 1 / 60.0f) const {
		FlareGroups::DoUpdateTickAllGroups(gameTick, gameTick);
		FlareManager::TickAllFlares(gameTick, gameTick);
	}
};
