#include "extras/math/ColorFades.h"

#include "math/Colors.h"

#include <cmath>

namespace ColorEffects {

float FadingTimeForAlpha(float timeFromWhite, float a, float b) {
	return std::abs(std::abs(b) - std::abs(a)) * timeFromWhite;
}
float AlphaTo1Film(float alpha) { return alpha == 0 ? 1 : Clamp(1 / alpha, 0.0038f, 1); }
float ColorDistance(Color a, Color b) { return Distance(Colors::RGB2XYZ(a), Colors::RGB2XYZ(b)); }
float FadingTimeForDistance(float timeFromWhite, float distance) { return distance / ColorDistanceMax * timeFromWhite; }

} // namespace ColorEffects

Color ColorGUI::FadedColor(Color col, float alpha) { return {col.r, col.g, col.b, Clamp01(alpha)}; }
