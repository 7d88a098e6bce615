#pragma once

#include "engine/base/Math.h"

// Which slots of a slider are lit at which value.
struct SliderSteps {
	enum class FillDirection { Left_To_Right, Right_To_Left, Center, Radial360 };

	int slots = 0;
	FillDirection direction = FillDirection::Left_To_Right;

	// From the middle to both ends it takes half as many steps.
	int Count() const { return direction == FillDirection::Center ? slots / 2 + 1 : slots; }
	float StepSize() const { return slots < 1 ? 0 : 1.0f / Count(); }
	int FirstSlot() const;                   // where the fill begins
	int PositionOf(int slot) const;          // how far from there
	int calcIntFromFloat(float value) const; // -1 (nothing lit) to Count() - 1
	float calcFloatFromInt(int index) const;
};
