#pragma once

#include "core/runtime/Phases.h"
#include "engine/objects/Component.h"

class Routine;

// A component that takes part in the frame phases while it is enabled. Overrides of OnEnabled and OnDisabled must call
// the base versions.
class KeshBehavior : public Component {
	COMPONENT(KeshBehavior, Component)

public:
	// Waits in real time, even while the game is paused. Pass it to StartRoutine.
	static Routine WaitForRealSeconds(float delay);

protected:
	void OnEnabled() override;
	void OnDisabled() override;
};
