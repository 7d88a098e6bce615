#pragma once

#include "engine/render/Texture.h"
#include "maths/Colors.h"

#include <span>
#include <vector>

// Colour spaces, blends and colour distances that nothing in the game calls yet.

namespace Colors {

Vec3 xyz2lab(Vec3 xyz);
Vec3 lab2xyz(Vec3 lab);
Vec3 Rgb2Lab(Color rgb, float gamma);
Color Lab2Rgb(Vec3 lab);
Vec3 RGB2YIQ(Color rgb);
Color YIQ2RGB(Vec3 yiq);
void YIQsaturation(Vec3& yiq, float sat);
void YIQvalue(Vec3& yiq, float v);
void YIQbrightness(Vec3& yiq, float b); // brighter colours are also more saturated, by an authored curve
void rotateHueYIQ(Vec3& yiq, float Hdeg);
Vec3 HSBFromColor(Color color); // its hues run from red over blue to green

Color TransformHSV2(Color rgb, float V);       // the brightness only
Color color4HSL(float _h, float _s, float _l); // as bright as asked
float gamma2(float i);
float brightness2Saturation(float bright);
float brightness2Saturation2(float bright);

float gamma2Lin(float value, float gamma, float max);
float lin2Gamma(float value, float gamma, float max);
constexpr float moveIntoRange(float temp3) { return temp3 < 0 ? temp3 + 1 : temp3 > 1 ? temp3 - 1 : temp3; }

const Ref<Texture>& GetChecker2x2DitheringTexture();
constexpr Vec2 DitheringScaleForSize(float width, float height, float texturePixels) {
	return {width / texturePixels, height / texturePixels};
}

Color Overlay(Color me, Color o);
void ScreenAdd(Color& me, Color s);

}

namespace ColorHelpers {

inline constexpr Color BlackAlpha1{0, 0, 0, 1}, BlackAlpha0{0, 0, 0, 0}, WhiteAlpha0{1, 1, 1, 0};

Color PastelColor(int a, float alpha); // one of nine, for any number
Color PastelDim(int a, float brightness);
Color GrayColor(float gray);
float Color2Gray(Color color);
float MaxValue(Color color);
float MinValue(Color color);
Color Clamped(Color c);
constexpr Color SetAlpha(Color me, float alpha) { return {me.r, me.g, me.b, alpha}; }

}

namespace ColorEffects {

inline constexpr float ColorDistanceMax = 1.757661f; // from black to white

float ColorDistance(Color a, Color b);
float FadingTimeForDistance(float timeFromWhite, float distance);
float FadingTimeForAlpha(float timeFromWhite, float a, float b);
float AlphaTo1Film(float alpha); // 1 for all that is less than opaque

}

namespace ExtensionsColors {

std::vector<Color32> ToColor32(std::span<const Color> me);
constexpr Vec3 ToVector3(Color32 me) { return Vec3{float(me.r), float(me.g), float(me.b)} * (1 / 255.0f); }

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
