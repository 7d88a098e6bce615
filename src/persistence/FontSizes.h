// How large the letters of each size class are.
#pragma once

#include "engine/canvas/FontSizeCode.h"

namespace FontSizes {
int PixelSize(FontSizeCode code);
void SetPixelSize(FontSizeCode code, int size);

// The height of a line on the canvas. Follows the pixel size until it is measured.
float RenderingLocalHeight(FontSizeCode code);
void SetRenderingLocalHeight(FontSizeCode code, float height);
}
