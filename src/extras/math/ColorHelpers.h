// Stock colors, grays and channel queries.
#pragma once

#include "engine/base/Math.h"

namespace ColorHelpers {

inline constexpr Color BlackAlpha1{0, 0, 0, 1};
inline constexpr Color BlackAlpha0{0, 0, 0, 0};
inline constexpr Color WhiteAlpha0{1, 1, 1, 0};

Color PastelColor(int a, float alpha); // cycles through nine colors
Color PastelDim(int a, float brightness);
Color GrayColor(float gray);
float Color2Gray(Color color);
float MaxValue(Color color);
float MinValue(Color color);
Color Clamped(Color c);
constexpr Color SetAlpha(Color me, float alpha) { return {me.r, me.g, me.b, alpha}; }

} // namespace ColorHelpers
