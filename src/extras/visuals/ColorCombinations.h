#pragma once

#include "palette/ColorSet.h"

// Which color sets go together, judged by eye. Unused: the game modes pick colors from the color wheel.
namespace ColorCombinations {
enum class Verdict { Awesome, Ok, Horrible };
struct Combination {
	Verdict verdict;
	ColorSet color;
	ColorSet with[7];
	int count;
};

using enum ColorSet;
using enum Verdict;
inline constexpr Combination ALL[] = {
	{Awesome, Brown, {Aqua, Yellow, Metallic, Lime, Green}, 5},
	{Awesome, Metallic, {Lime, Aqua}, 2},
	{Awesome, Pink, {Purple}, 1},
	{Awesome, Red, {Purple}, 1},
	{Awesome, Yellow, {Red}, 1},
	{Ok, Metallic, {Gray, Aqua, Pink, Purple, Purple2, Red, Yellow}, 7},
	{Ok, Aqua, {Green}, 1},
	{Ok, Pink, {Red}, 1},
	{Ok, Yellow, {Green, Aqua, Red, Purple2}, 4},
	{Ok, Blue, {Red, Pink, Purple2}, 3},
	{Ok, Lime, {Red, Yellow}, 2},
	{Horrible, Lime, {Aqua, Blue, Gray, Green, Pink, Purple, Purple2}, 7},
	{Horrible, Blue, {Brown, Green, Purple, Yellow}, 4},
	{Horrible, Yellow, {Gray, Purple}, 2},
	{Horrible, Metallic, {Blue, Gray}, 2},
};
} // namespace ColorCombinations
