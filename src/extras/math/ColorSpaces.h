// Conversions between RGB and the Lab, YIQ and HSB color spaces, and gamma curves.
#pragma once

#include "math/Colors.h"

namespace Colors {

Vec3 xyz2lab(Vec3 xyz);
Vec3 lab2xyz(Vec3 lab);
Vec3 Rgb2Lab(Color rgb, float gamma);
Color Lab2Rgb(Vec3 lab);
Vec3 RGB2YIQ(Color rgb);
Color YIQ2RGB(Vec3 yiq);
void YIQsaturation(Vec3& yiq, float sat);
void YIQvalue(Vec3& yiq, float v);
void YIQbrightness(Vec3& yiq, float b); // also scales the saturation, by an authored curve
void rotateHueYIQ(Vec3& yiq, float Hdeg);
Vec3 HSBFromColor(Color color); // hue in turns, saturation, brightness

Color TransformHSV2(Color rgb, float V);       // changes only the brightness
Color color4HSL(float _h, float _s, float _l); // scaled to the luminosity `_l`
float gamma2(float i);
float brightness2Saturation(float bright);
float brightness2Saturation2(float bright);

float gamma2Lin(float value, float gamma, float max);
float lin2Gamma(float value, float gamma, float max);
constexpr float moveIntoRange(float temp3) { return temp3 < 0 ? temp3 + 1 : temp3 > 1 ? temp3 - 1 : temp3; }

} // namespace Colors
