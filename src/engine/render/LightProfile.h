#pragma once

#include "engine/base/Math.h"

#include <vector>

class Texture;

// The small textures that all light is drawn through have columns of brightness and rows across the lit profile. Here
// they are made fit for the graphics card: where many rows fall into one pixel they are averaged, but the dark column
// at the left never mixes with the next. So the first level is eight times as wide as the texture, and the last, since
// the card halves both sides from level to level, still has all its columns.
struct LightProfile {
	static constexpr int LEVELS = 4;

	const Texture& first;
	const Texture* second = nullptr; // another light on the same thing: the stronger keeps its hue
	float secondBrightness = 1;
	bool isIcy = false; // white light turns to ice as it dims, where it would be dust: for the strips of the tunnel

	void BuildLevel(int level, int& width, int& height, std::vector<Color>& colors) const;
};

// Where two lights meet, the stronger keeps its hue and the weaker only tints: added, they would turn grey.
Color MixLights(Color a, Color b);
