#pragma once

#include "game/rims/RimSetup.h"

#include <string_view>

// Thirty short rims around the path, for use as stars.
namespace RimSetups {
void Warmup();                        // builds them
RimSetup* Get(std::string_view name); // "star_0" to "star_29"; null for other names
} // namespace RimSetups
