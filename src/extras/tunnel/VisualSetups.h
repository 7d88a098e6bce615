// Designs the look of a whole tunnel in one call, from a preset group of colors: side rims with two resized copies,
// center rims, corner rims and a faint tube around it all. The modes use the per-bit visual events instead.
#pragma once

#include "game/rims/VisualSetup.h"

class Logic_Base;

namespace VisualSetups {
enum class ColorGroups { RedPink };

void Warmup(); // builds the color groups
void CreatePreset(Logic_Base& owner, std::vector<CountedRef<VisualSetup>>& finalVisualList, ColorGroups cg);

// Widens a band (top, bottom) to at least `minWidth` about its middle, then moves it into 0..1.
Vec2 checkMinSizeAndFit(Vec2 band, float minWidth);
} // namespace VisualSetups
