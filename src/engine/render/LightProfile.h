#pragma once

#include "engine/base/Math.h"

#include <vector>

class Texture;

// Builds the mip chain of a lookup texture, whose columns are brightness and whose rows run across a glow's profile.
// Minification must average rows, but never blur the black first column into the next. Mip levels halve both sides, so
// level 0 is stretched to eight times the width and the last level still has every column.
struct LightProfile {
	static constexpr int LEVELS = 4;

	const Texture& first;
	const Texture* second = nullptr; // mixed in with MixLights
	float secondBrightness = 1;
	bool isIcy = false; // tint dim white towards blue instead of grey; used for the tunnel's rims

	void BuildLevel(int level, int& width, int& height, std::vector<Color>& colors) const;
};

// Mixes two glow colors: the stronger keeps its hue and the weaker only tints it. Adding them would give grey.
Color MixLights(Color a, Color b);
