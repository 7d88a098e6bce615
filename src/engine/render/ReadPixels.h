// Copies part of a rendered image into a CPU texture. Areas are in pixels from the lower left corner, and what lies
// outside the source or the destination is skipped. Call Apply on the destination afterwards. Both functions wait for
// the GPU, and do nothing in an App that doesn't draw.
#pragma once

#include "engine/render/RenderTexture.h"

void ReadPixels(RenderTexture& source, Rect area, Texture& destination, Int2 at = {});

// `area` is in pixels of the virtual screen, at whatever resolution the frame was rendered.
void ReadScreenPixels(Rect area, Texture& destination, Int2 at = {});
