/*
 * Converts between a slider value, the index of the last lit step and a slot's distance from where
 * the fill begins.
 */
#include "ui/controls/SliderSteps.h"

#include "engine/base/Math.h"

#include <cmath>
#include <cstdlib>

int SliderSteps::FirstSlot() const {
	if (direction == FillDirection::Right_To_Left) return slots - 1;
	return direction == FillDirection::Center ? slots / 2 : 0;
}

int SliderSteps::PositionOf(int slot) const {
	if (direction == FillDirection::Right_To_Left) return slots - 1 - slot;
	// With 5 slots the centre is slot 2, and slots 1 and 3 share position 1.
	return direction == FillDirection::Center ? std::abs(slot - slots / 2) : slot;
}

int SliderSteps::calcIntFromFloat(float value) const {
	if (slots < 2) return value < 0.5f ? -1 : 0; // a single slot is a switch
	// Rounds to the nearest step: with 4 slots, 0.6 gives floor(1.9) = 1, which maps back to 0.5.
	return ToInt(std::floor((value - 0.5f / Count()) * Count()));
}

float SliderSteps::calcFloatFromInt(int index) const {
	if (slots > 1) return Clamp01(float(index + 1) / Count());
	return index < 0 ? 0.25f : 0.75f;
}

int SliderSteps::calcIntFromAmount(int amount, int full) const {
	// Rounding up lets 1 of 1000 light step 0, while an amount of 0 gives -1. full must not be 0.
	return ToInt(std::ceil(double(amount) * Count() / full)) - 1;
}
