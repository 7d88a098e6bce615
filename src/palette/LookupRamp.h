// Computes the pixels of a lookup texture. Rows run across the glow's profile. Columns are brightness, from black on
// the left through the deep and the pure color to white-hot on the right.
#pragma once

#include "engine/base/Curve.h"
#include "engine/base/Math.h"

#include <span>

struct LookupRamp {
	float hue = 0; // in turns; below 0 for gray
	Color tint;
	float powerMultiplier = 2; // brightness of the last column
	const Curve& power;        // maps the profile value to brightness
	const Curve& saturation;   // by luminosity
	const Curve& hueShift;     // in turns, by brightness
	const Curve& tintPower;    // by brightness

	// The color for a profile value in a column of the given power.
	Color Shade(float profile, float columnPower) const;
};

struct LookupEdges {
	bool blackLeft = false;      // the darkest column is black
	bool blackTopBottom = false; // the first and the last row are black
};

void RenderLookup(const LookupRamp& ramp, const Curve& profile, LookupEdges edges, int width, std::span<Color> pixels);
