#pragma once

#include "maths/Colors.h"

#include <span>

// Colour spaces, blends and colour distances that nothing in the game calls yet.

namespace Colors {

Vec3 xyz2lab(Vec3 xyz);
Vec3 lab2xyz(Vec3 lab);
Vec3 Rgb2Lab(Color rgb, float gamma);
Color Lab2Rgb(Vec3 lab);
Vec3 RGB2YIQ(Color rgb);
Color YIQ2RGB(Vec3 yiq);
void YIQsaturation(Vec3& yiq, float sat);
void rotateHueYIQ(Vec3& yiq, float Hdeg);
Vec3 HSBFromColor(Color color); // its hues run from red over blue to green

Color Overlay(Color me, Color o);
void ScreenAdd(Color& me, Color s);

}

namespace ColorHelpers {

Color PastelColor(int a, float alpha); // one of nine, for any number
Color PastelDim(int a, float brightness);

}

namespace ColorEffects {

inline constexpr float ColorDistanceMax = 1.757661f; // from black to white

float ColorDistance(Color a, Color b);
float FadingTimeForDistance(float timeFromWhite, float distance);

}

namespace ExtensionsColors {

// Part by part; `me` keeps its alpha.
Color32 MultRGB(Color32 me, Color32 with);
Color32 AddRGB(Color32 me, Color32 with);
Color32 MixRGB(Color32 me, Color32 with);

}

namespace ColorGUI {

// White and black of pages, with an alpha that is kept within 0..1.
Color FadedColor(Color col, float alpha);
inline Color FadedWhite(float alpha) { return FadedColor({1, 1, 1, 1}, alpha); }
inline Color FadedBlack(float alpha) { return FadedColor({0, 0, 0, 1}, alpha); }

}
