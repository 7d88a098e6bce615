#pragma once

// Maps between a slider's value and its lit slots.
struct SliderSteps {
	enum class FillDirection { Left_To_Right, Right_To_Left, Center, Radial360 };

	int slots = 0;
	FillDirection direction = FillDirection::Left_To_Right;

	// The number of steps. A Center slider lights its slots in pairs, so it has about half as many.
	int Count() const { return direction == FillDirection::Center ? slots / 2 + 1 : slots; }
	float StepSize() const { return slots < 1 ? 0 : 1.0f / Count(); }
	int FirstSlot() const;                   // where the fill begins
	int PositionOf(int slot) const;          // in steps from the first slot
	int calcIntFromFloat(float value) const; // -1 (nothing lit) to Count() - 1
	float calcFloatFromInt(int index) const;
	float Snapped(float value) const { return calcFloatFromInt(calcIntFromFloat(value)); }
	int calcIntFromAmount(int amount, int full) const; // in proportion; the last unit of many still lights a step
};
