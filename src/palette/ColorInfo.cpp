#include "palette/ColorInfo.h"

#include "math/random/RandomStates.h"
#include "palette/TextureGenerator.h"

#include <array>

using enum ColorSet;

// Gray is not on the wheel. Purple is its own left triad; the tunnels were tuned with that.
static constexpr std::array<ColorInfo, size_t(Last)> WHEEL = {{
	// me, opposite, neighbors, triads
	{Brown, Aqua, Red, Yellow, Purple, Green},
	{Yellow, Purple2, Brown, Green, Red, Aqua},
	{Green, Pink, Yellow, Lime, Brown, Blue},
	{Lime, Red, Green, Aqua, Yellow, Purple2},
	{Metallic, Red, Gray, Aqua, Aqua, Gray},
	{Aqua, Red, Lime, Blue, Yellow, Purple2},
	{Blue, Brown, Aqua, Purple, Green, Pink},
	{Purple, Aqua, Blue, Pink, Purple, Green},
	{Purple2, Aqua, Blue, Pink, Purple, Green},
	{Pink, Green, Purple2, Red, Aqua, Brown},
	{Red, Aqua, Pink, Brown, Purple, Green},
	{Gray, Gray, Metallic, Aqua, Metallic, Aqua},
}};

const ColorInfo& TextureGenerator::GetColorInfo(ColorSet color) { return WHEEL.at(size_t(color)); }

static bool TakesLeft() { return RandomCurrent::generator().Bool(RandomGenerator::Visual_2nd, 50); }

ColorSet ColorInfo::RandomNeighbor() const { return TakesLeft() ? neighborLeft : neighborRight; }

ColorSet ColorInfo::RandomTriad() const { return TakesLeft() ? triadLeft : triadRight; }
