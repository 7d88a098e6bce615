// Maps colors to a small palette, extended by the even mixes of every two of its colors. A mix is shown as a
// checkerboard of its two ingredients.
#pragma once

#include "engine/render/Texture.h"

#include <array>

namespace ColorSpaceRetro {
// An entry of the extended palette.
struct ColorPalette {
	Color32 perceptedColor;
	std::array<Color32, 2> colors; // for the two squares of the checkerboard
	bool cleanColor;               // a palette color rather than a mix
};

// Two lookup volumes, one for each square. The cell (r, g, b) is the texel at column b * volumeDim + r, row g.
// `volumeDim` is 8, 16, 32 or 64; with any other, all cells stand for black. The palette must not be empty.
std::pair<Ref<Texture>, Ref<Texture>> CreateRetro3DVolumes(std::span<const Color32> retroPalette, int volumeDim);

const ColorPalette& FindClosestColor(Color32 color); // in the palette of the latest volumes
} // namespace ColorSpaceRetro
