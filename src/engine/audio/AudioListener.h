#pragma once

#include "engine/objects/Component.h"

// Where the ears are. Everything is heard the same from everywhere; only the game itself asks for this place.
class AudioListener : public Component {
	COMPONENT(AudioListener, Component)
};
