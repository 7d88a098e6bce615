#pragma once

#include "engine/objects/Component.h"

// Marks the listener's position. Audio isn't spatialized, so only game code reads it.
class AudioListener : public Component {
	COMPONENT(AudioListener, Component)
};
