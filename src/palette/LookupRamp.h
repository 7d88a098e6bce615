// Computes the small textures that all light is drawn through. A row is a place across the lit profile, a column a
// brightness: from nothing on the left over the deep and the pure colour to white-hot on the right.
#pragma once

#include "engine/base/Curve.h"
#include "engine/base/Math.h"

#include <span>

struct LookupRamp {
	float hue = 0; // in turns; below 0 for grey
	Color tint;
	float powerMultiplier = 2; // brightness of the last column
	const Curve& power;        // profile value to light
	const Curve& saturation;   // by luminosity
	const Curve& hueShift;     // in turns, by brightness
	const Curve& tintPower;    // by brightness

	// The colour at a profile value and a column's power.
	Color Shade(float profile, float columnPower) const;
};

struct LookupEdges {
	bool blackLeft = false;      // the darkest column is black
	bool blackTopBottom = false; // so are the first and last row
};

void RenderLookup(const LookupRamp& ramp, const Curve& profile, LookupEdges edges, int width, std::span<Color> pixels);
