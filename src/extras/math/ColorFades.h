// Faded colors, and fade durations that grow with the distance between two colors.
#pragma once

#include "engine/base/Math.h"

namespace ColorEffects {

inline constexpr float ColorDistanceMax = 1.757661f; // the distance from black to white

float ColorDistance(Color a, Color b);
float FadingTimeForDistance(float timeFromWhite, float distance);
float FadingTimeForAlpha(float timeFromWhite, float a, float b);
float AlphaTo1Film(float alpha); // 1 for every alpha up to 1

} // namespace ColorEffects

namespace ColorGUI {

// A UI color with its alpha clamped to 0..1.
Color FadedColor(Color col, float alpha);
inline Color FadedWhite(float alpha) { return FadedColor({1, 1, 1, 1}, alpha); }
inline Color FadedBlack(float alpha) { return FadedColor({0, 0, 0, 1}, alpha); }

} // namespace ColorGUI
