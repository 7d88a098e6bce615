// Blend modes for float and 8-bit colors.
#pragma once

#include "engine/base/Math.h"

#include <span>
#include <vector>

namespace Colors {

Color Overlay(Color me, Color o);
void ScreenAdd(Color& me, Color s);

} // namespace Colors

namespace ExtensionsColors {

std::vector<Color32> ToColor32(std::span<const Color> me);
constexpr Vec3 ToVector3(Color32 me) { return Vec3{float(me.r), float(me.g), float(me.b)} * (1 / 255.0f); }

// Per channel; `me` keeps its alpha.
Color32 MultRGB(Color32 me, Color32 with);
Color32 AddRGB(Color32 me, Color32 with);
Color32 MixRGB(Color32 me, Color32 with);

} // namespace ExtensionsColors
