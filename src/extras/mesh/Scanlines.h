#pragma once

#include "engine/render/Mesh.h"

namespace Creators {
// Quads over the unit square that cover every second pixel row of an image `pixelHeight` rows high. Logs an error
// even when it succeeds.
Ref<Mesh> CreateScanlineMesh(int pixelHeight);
} // namespace Creators
