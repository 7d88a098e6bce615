// What the scenes in assets/Scenes/Dev need in place of the game's start-up.
#pragma once

#include "core/runtime/KeshBehavior.h"
#include "engine/objects/BoundCall.h"

// Measures the screen, sets the data folder and, as a KeshBehavior, starts the frame phases and the event system.
class DevScene : public KeshBehavior {
	COMPONENT(DevScene, KeshBehavior)
	void OnWake() override;
	void OnStart() override; // lights all captions and frames below it, which no page fades in
	static void SignIn();    // to the games service, for scenes that show it
};

// Calls its bound handlers once, so that a tool shows a result before any button is pressed.
class RunOnStart : public Component {
	COMPONENT(RunOnStart, Component)
	void OnStart() override { onStart.Fire(); }

	BoundCalls onStart;
};
