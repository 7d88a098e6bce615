#pragma once

#include "engine/base/Math.h"
#include "engine/objects/Component.h"

#include <string>

// Authored palettes of five matching colors.
class ColorStore : public Component {
	COMPONENT(ColorStore, Component)

public:
	enum class ColorTemplate { Default, Birds, Military, Nature, Space, Last };
	enum class ColorType { Left1, Left2, Main, Right1, Right2 };
	static Color GetColor(ColorTemplate temp, ColorType ct); // all zero for a missing or malformed entry

private:
	std::string colorsDefault, colorsBirds, colorsMilitary, colorsNature, colorsSpace;
};
