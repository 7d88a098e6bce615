#pragma once
#include "engine/base/Math.h"

// Color arithmetic on display (gamma) values. Nothing is clamped unless stated.
namespace Colors {

constexpr float RedLume = 0.284f, GreenLume = 0.502f, BlueLume = 0.214f;

Vec3 RGB2XYZ(Color color);
Color XYZ2RGB(Vec3 xyz);
Color RGB2Linear(Color rgb);
Color RGB2Gamma(Color rgb);
float Luminosity(Color rgb);
Color GrayColor(Color rgb);

// HSL to RGB, with the hue in turns.
Color color4HSLraw(float hue, float saturation, float lightness);

// A color of the given hue (in turns) and exact luminosity, shifted towards a tint. Overflow of one channel spills
// into the others, so bright colors turn white instead of clipping.
Color ColorForHUE3(float angle01, float lum, Color shiftRGB, float shiftPower);

// Rotates the hue, then scales saturation and value. The result is clamped to 0..1.
Color TransformHSV(Color rgb, float hueDegrees, float saturation, float value);

// Blends towards gray in linear space: 0 is gray, 1 leaves the color unchanged.
Color SaturationLin(Color linear, float saturation);

// Subtracts the midpoint of the smallest and largest channel from every channel.
Color align2Zero(Color rgb);

// Distributes a channel's excess over 1 to the other channels.
Color transportPower(Color rgb);

} // namespace Colors
