#pragma once

#include "core/runtime/Phases.h"
#include "engine/objects/Component.h"

// A component that takes part in the phases of the frame while it is enabled. Who overrides OnEnabled or OnDisabled
// calls these too.
class KeshBehavior : public Component {
	COMPONENT(KeshBehavior, Component)

protected:
	void OnEnabled() override;
	void OnDisabled() override;
};
