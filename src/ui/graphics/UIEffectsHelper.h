// Grows the quads of letters and icons so that their glow has room, and finds where the letters of each run stand.
#pragma once

#include "engine/canvas/VertexBuilder.h"

#include <vector>

namespace UIEffectsHelper {
// Lower left and upper right corner of one run of letters.
using GlowRegion = Vec4;

// Moves each corner of the triangles outwards by `size`, and its texture coordinate with it. Each corner's normal then
// tells by how much, and its tangent which part of the texture belongs to the letter. The regions may be none.
// As the looks were tuned, the second part of the size widens and the first one heightens.
void Extrude(std::vector<UIVertex>& triangles, Vec2 size, float depth, std::vector<GlowRegion>* regions,
			 Vec3 worldScale = Vec3::One);
}
