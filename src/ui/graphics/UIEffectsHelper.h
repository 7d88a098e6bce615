// Enlarges glyph and icon quads to make room for their halo, and finds the bounds of each word.
#pragma once

#include "engine/canvas/VertexBuilder.h"

#include <vector>

namespace UIEffectsHelper {
// The bounds of one word: lower left corner in x, y and upper right corner in z, w.
using GlowRegion = Vec4;

// Moves each vertex outwards by `size` and extrapolates its UV. For the shader, the normal then holds the UV offset and
// the tangent the glyph's UV rectangle. `regions` may be null.
// Note the order: size.y widens and size.x heightens. The tuned sizes rely on it.
void Extrude(std::vector<UIVertex>& triangles, Vec2 size, float depth, std::vector<GlowRegion>* regions,
			 Vec3 worldScale = Vec3::One);
} // namespace UIEffectsHelper
