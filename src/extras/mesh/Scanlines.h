#pragma once

#include "engine/render/Mesh.h"

namespace Creators {
// Every second line of a picture that is `pixelHeight` lines high, over the unit square. Nothing asks for it yet.
Ref<Mesh> CreateScanlineMesh(int pixelHeight);
}
