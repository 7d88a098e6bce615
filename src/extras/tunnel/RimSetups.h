#pragma once

#include "game/rims/RimSetup.h"

#include <string_view>

// Thirty short strips around the path, as stars. Nothing in the game asks for them yet.
namespace RimSetups {
RimSetup* Get(std::string_view name); // "star_0" to "star_29"; none for other names
}
