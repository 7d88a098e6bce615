#pragma once
#include "engine/base/Math.h"

// Colour arithmetic in display (gamma) values. Nothing here clamps unless it says so.
namespace Colors {

constexpr float RedLume = 0.284f, GreenLume = 0.502f, BlueLume = 0.214f;

Vec3 RGB2XYZ(Color color);
Color XYZ2RGB(Vec3 xyz);
Color RGB2Linear(Color rgb);
Color RGB2Gamma(Color rgb);
float Luminosity(Color rgb);
Color GrayColor(Color rgb);

// The pure colour of a hue (in turns) at a given saturation and lightness.
Color color4HSLraw(float hue, float saturation, float lightness);

// A colour of the given hue (in turns) that is exactly as bright as asked, pulled towards a tint.
// What one channel can't show spills into the others, so bright colours turn white instead of clipping.
Color ColorForHUE3(float angle01, float lum, Color shiftRGB, float shiftPower);

// Turns the hue, then scales saturation and value. The result lies within 0..1.
Color TransformHSV(Color rgb, float hueDegrees, float saturation, float value);

// Fades towards grey in linear light: 0 is grey, 1 the colour itself.
Color SaturationLin(Color linear, float saturation);

// Takes the middle between the smallest and the largest channel off every channel.
Color align2Zero(Color rgb);

// Spreads what exceeds 1 in one channel over the others.
Color transportPower(Color rgb);

}
