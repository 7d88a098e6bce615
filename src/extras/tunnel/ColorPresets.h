#pragma once

#include "palette/ColorSet.h"

#include <span>

// Named groups of color sets that go well together on rims.
namespace VisualHelpers {
enum class ColorGroups { RedPink };

void initPresets();                                                       // only the first call has an effect
void add(ColorGroups group, std::span<const ColorSet> colors);            // an existing group is kept
std::span<const ColorSet> presetGoodColorCombinations(ColorGroups group); // empty for a group that was never added
} // namespace VisualHelpers
