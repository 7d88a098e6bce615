#include "math/Colors.h"

#include <algorithm>
#include <cmath>

namespace Colors {

namespace {

constexpr float DisplayGamma = 2.2f;
constexpr float iRedLume = 1 - RedLume, iGreenLume = 1 - GreenLume, iBlueLume = 1 - BlueLume;

float FromSRGB(float c) { return c > 0.04045f ? Pow((c + 0.055f) / 1.055f, 2.4f) : c / 12.92f; }

float ToSRGB(float v) { return v <= 0.0031308f ? 12.92f * v : 1.055f * Pow(v, 1 / 2.4f) - 0.055f; }

float HueChannel(float low, float high, float hue) {
	if (hue < 0) hue += 1;
	if (hue > 1) hue -= 1;
	if (hue < 1 / 6.0f) return low + (high - low) * 6 * hue;
	if (hue < 0.5f) return high;
	if (hue < 2 / 3.0f) return low + (high - low) * (2 / 3.0f - hue) * 6;
	return low;
}

} // namespace

Vec3 RGB2XYZ(Color color) {
	const float r = FromSRGB(color.r), g = FromSRGB(color.g), b = FromSRGB(color.b);
	return {0.4124f * r + 0.3576f * g + 0.1805f * b, 0.2126f * r + 0.7152f * g + 0.0722f * b,
			0.0193f * r + 0.1192f * g + 0.9505f * b};
}

Color XYZ2RGB(Vec3 xyz) {
	return {ToSRGB(3.2406f * xyz.x - 1.5372f * xyz.y - 0.4986f * xyz.z),
			ToSRGB(-0.9689f * xyz.x + 1.8758f * xyz.y + 0.0415f * xyz.z),
			ToSRGB(0.0557f * xyz.x - 0.2040f * xyz.y + 1.0570f * xyz.z), 1};
}

Color RGB2Linear(Color rgb) {
	return {Pow(rgb.r, DisplayGamma), Pow(rgb.g, DisplayGamma), Pow(rgb.b, DisplayGamma), rgb.a};
}

Color RGB2Gamma(Color rgb) {
	return {Pow(rgb.r, 1 / DisplayGamma), Pow(rgb.g, 1 / DisplayGamma), Pow(rgb.b, 1 / DisplayGamma), rgb.a};
}

float Luminosity(Color rgb) { return rgb.r * RedLume + rgb.g * GreenLume + rgb.b * BlueLume; }

Color GrayColor(Color rgb) {
	const float gray = Luminosity(rgb);
	return {gray, gray, gray, 1};
}

Color color4HSLraw(float hue, float saturation, float lightness) {
	if (lightness <= 0) return {0, 0, 0, 1};
	if (saturation <= 0) return {lightness, lightness, lightness, 1};
	const float high =
		lightness < 0.5f ? lightness * (1 + saturation) : lightness + saturation - lightness * saturation;
	const float low = 2 * lightness - high;
	return {HueChannel(low, high, hue + 1 / 3.0f), HueChannel(low, high, hue), HueChannel(low, high, hue - 1 / 3.0f),
			1};
}

Color align2Zero(Color rgb) {
	const float middle = (std::min({rgb.r, rgb.g, rgb.b}) + std::max({rgb.r, rgb.g, rgb.b})) / 2;
	return {rgb.r - middle, rgb.g - middle, rgb.b - middle, rgb.a};
}

Color transportPower(Color rgb) {
	if (Luminosity(rgb) <= 0) return {0, 0, 0, 1};
	float red = std::clamp((rgb.r - 1) * RedLume, 0.0f, 2.0f);
	float green = std::clamp((rgb.g - 1) * GreenLume, 0.0f, 2.0f);
	float blue = std::clamp((rgb.b - 1) * BlueLume, 0.0f, 2.0f);
	green += red * 0.5f * iGreenLume;
	blue += red * 0.5f * iBlueLume;
	red += green * 0.5f * iRedLume;
	blue += green * 0.5f * iBlueLume;
	red += blue * 0.5f * iRedLume;
	green += blue * 0.5f * iGreenLume;
	const float spill = (red + green + blue) * 0.333f;
	return {rgb.r + spill * iRedLume, rgb.g + spill * iGreenLume, rgb.b + spill * iBlueLume, rgb.a};
}

Color ColorForHUE3(float angle01, float lum, Color shiftRGB, float shiftPower) {
	const Vec3 xyz = RGB2XYZ(color4HSLraw(angle01 - std::floor(angle01), 1, 0.5f));
	const float strength = Length(xyz);
	const Color zeroed = align2Zero(shiftRGB);
	const Vec3 shift = Vec3{zeroed.r, zeroed.g, zeroed.b} * (strength * shiftPower);
	const Vec3 shifted{xyz.x + shift.x - 0.5f * shift.y - 0.5f * shift.z,
					   xyz.y + shift.y - 0.5f * shift.x - 0.5f * shift.z,
					   xyz.z + shift.z - 0.5f * shift.x - 0.5f * shift.y};

	Color rgb = XYZ2RGB(Normalized(shifted) * strength);
	rgb = RGB2Linear({std::max(rgb.r, 0.0f), std::max(rgb.g, 0.0f), std::max(rgb.b, 0.0f), rgb.a});
	const float luminosity = Luminosity(rgb);
	if (luminosity <= 0) return {0, 0, 0, 1};
	return RGB2Gamma(transportPower(rgb * (lum / luminosity)));
}

Color SaturationLin(Color linear, float saturation) { return Lerp(GrayColor(linear), linear, saturation); }

Color TransformHSV(Color rgb, float hueDegrees, float saturation, float value) {
	Color lin = RGB2Linear(rgb);
	if (saturation <= 1) {
		lin = SaturationLin(lin, saturation);
		saturation = 1;
	}
	const float angle = (hueDegrees - std::floor(hueDegrees / 360) * 360) * DEG_TO_RAD;
	const float u = saturation * value * Cos(angle);
	const float w = saturation * value * Sin(angle);
	const float v = value;
	const Color turned{(0.299f * v + 0.701f * u + 0.168f * w) * lin.r + (0.587f * v - 0.587f * u + 0.330f * w) * lin.g +
						   (0.114f * v - 0.114f * u - 0.497f * w) * lin.b,
					   (0.299f * v - 0.299f * u - 0.328f * w) * lin.r + (0.587f * v + 0.413f * u + 0.035f * w) * lin.g +
						   (0.114f * v - 0.114f * u + 0.292f * w) * lin.b,
					   (0.299f * v - 0.300f * u + 1.250f * w) * lin.r + (0.587f * v - 0.588f * u - 1.050f * w) * lin.g +
						   (0.114f * v + 0.886f * u - 0.203f * w) * lin.b,
					   1};
	return RGB2Gamma(
		{std::clamp(turned.r, 0.0f, 1.0f), std::clamp(turned.g, 0.0f, 1.0f), std::clamp(turned.b, 0.0f, 1.0f), 1});
}

} // namespace Colors
