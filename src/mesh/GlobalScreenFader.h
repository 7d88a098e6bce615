#pragma once

#include "engine/base/Math.h"

// The colour that the screen would fade through. Pages fade by their elements, so nothing draws it.
namespace GlobalScreenFader {
inline void SetColor(Color) {}
}
