#pragma once

#include "engine/objects/Component.h"

// A component that takes no part in the phases of the frame.
class EngBehavior : public Component {
	COMPONENT(EngBehavior, Component)
};
