#pragma once

#include "engine/objects/Component.h"

// Base of components that don't take part in the game's frame phases.
class EngBehavior : public Component {
	COMPONENT(EngBehavior, Component)
};
