// The drawing half of GlobalScreenFader: a quad over the whole screen with its own camera. Since the fade can't be set,
// it stays invisible.
#pragma once

#include "mesh/GlobalScreenFader.h"

namespace GlobalScreenFader {
float Fade(); // the alpha of the fader's color; instantiates the overlay on first use
// Shows the overlay in the fader's color and blocks touch input, or neither if the fade is next to nothing. Does
// nothing before the overlay exists.
void updateMaterial();
} // namespace GlobalScreenFader
