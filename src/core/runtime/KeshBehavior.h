#pragma once

#include "core/runtime/Phases.h"
#include "engine/objects/Component.h"

class Routine;

// A component that takes part in the phases of the frame while it is enabled. Who overrides OnEnabled or OnDisabled
// calls these too.
class KeshBehavior : public Component {
	COMPONENT(KeshBehavior, Component)

public:
	// In real time, also while the game is paused. Run it by StartRoutine.
	static Routine WaitForRealSeconds(float delay);

protected:
	void OnEnabled() override;
	void OnDisabled() override;
};
