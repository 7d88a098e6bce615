#pragma once

#include "engine/base/Math.h"

// The color that the screen would fade through. Screens set it, but nothing draws it: pages fade by their elements.
namespace GlobalScreenFader {
Color GetColor();
void SetColor(Color color); // its alpha stays as it is
inline void SetFade(float) {}
} // namespace GlobalScreenFader
