#pragma once

#include "engine/render/RenderTexture.h"

// Copies part of a rendered image into a CPU texture. The area is in pixels from the lower left corner, and what lies
// outside the source or the destination is skipped. Call Apply on the destination afterwards. Waits for the GPU, and
// does nothing in an App that doesn't draw.
void ReadPixels(RenderTexture& source, Rect area, Texture& destination, Int2 at = {});
