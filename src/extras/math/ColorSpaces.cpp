#include "extras/math/ColorSpaces.h"

#include "math/ExtensionsAnimationCurve.h"
#include "math/Lerpers.h"
#include "palette/CurveStores.h"

namespace Colors {

constexpr Vec3 D65{0.950449f, 1, 1.088916f}; // reference white

Vec3 xyz2lab(Vec3 xyz) {
	const auto f = [](float t) { return t > 0.008856f ? Pow(t, 1 / 3.0f) : 7.787f * t + 16 / 116.0f; };
	const float x = f(xyz.x / D65.x);
	const float y = f(xyz.y / D65.y);
	const float z = f(xyz.z / D65.z);
	return {116 * y - 16, 500 * (x - y), 200 * (y - z)};
}

Vec3 lab2xyz(Vec3 lab) {
	const auto g = [](float f) { return f * f * f > 0.008856f ? f * f * f : (f - 16 / 116.0f) / 7.787f; };
	const float y = (lab.x + 16) / 116;
	return {g(y + lab.y / 500) * D65.x, g(y) * D65.y, g(y - lab.z / 200) * D65.z};
}

Vec3 Rgb2Lab(Color rgb, float gamma) {
	return xyz2lab(RGB2XYZ({Pow(rgb.r, 1 / gamma), Pow(rgb.g, 1 / gamma), Pow(rgb.b, 1 / gamma), rgb.a}));
}
Color Lab2Rgb(Vec3 lab) { return XYZ2RGB(lab2xyz(lab)); }

Vec3 RGB2YIQ(Color c) {
	return {0.299f * c.r + 0.587f * c.g + 0.114f * c.b, 0.596f * c.r - 0.274f * c.g - 0.322f * c.b,
			0.211f * c.r - 0.523f * c.g + 0.312f * c.b};
}
Color YIQ2RGB(Vec3 yiq) {
	return {yiq.x + 0.956f * yiq.y + 0.621f * yiq.z, yiq.x - 0.272f * yiq.y - 0.647f * yiq.z,
			yiq.x - 1.107f * yiq.y + 1.705f * yiq.z, 1};
}
void YIQsaturation(Vec3& yiq, float sat) { yiq = {yiq.x, yiq.y * sat, yiq.z * sat}; }
void YIQvalue(Vec3& yiq, float v) { yiq *= v; }
void YIQbrightness(Vec3& yiq, float b) {
	YIQsaturation(yiq, brightness2Saturation2(b));
	yiq.x *= b;
}
void rotateHueYIQ(Vec3& yiq, float Hdeg) {
	const float cosine = Cos(Hdeg * DEG_TO_RAD), sine = Sin(Hdeg * DEG_TO_RAD);
	yiq = {yiq.x, cosine * yiq.y - sine * yiq.z, sine * yiq.y + cosine * yiq.z};
}

// Measured from the hue of the strongest channel, so from -60 to 300. Gray has hue 0.
static float HueDegrees(Color c, float max, float chroma) {
	if (chroma <= 0) return 0;
	if (c.g == max) return 120 + 60 * (c.b - c.r) / chroma;
	if (c.b == max) return 240 + 60 * (c.r - c.g) / chroma;
	return 60 * (c.g - c.b) / chroma;
}

Vec3 HSBFromColor(Color c) {
	const float max = ZELMathf::Max(c.r, c.g, c.b);
	if (max <= 0) return {};
	const float chroma = max - ZELMathf::Min(c.r, c.g, c.b);
	const float hue = HueDegrees(c, max, chroma);
	return {(hue < 0 ? hue + 360 : hue) / 360, chroma / max, max};
}

Color TransformHSV2(Color rgb, float V) {
	Vec3 yiq = RGB2YIQ(rgb);
	YIQbrightness(yiq, V);
	return YIQ2RGB(yiq);
}

Color color4HSL(float _h, float _s, float _l) {
	const Color raw = color4HSLraw(_h, _s, _l);
	const float lightness = Luminosity(raw);
	return lightness > 0 ? raw * (_l / lightness) : raw;
}

float gamma2(float i) { return i < 0 ? -Pow(-i, 1 / 2.2f) : Pow(i, 1 / 2.2f); }

float brightness2Saturation(float bright) {
	const float eased = Lerpers::SmoothStep01(bright);
	if (bright <= 0.5f) return 2 * eased;
	if (bright >= 1) return 0;
	return Pow((0.5f - eased) * 2 + 1, 1 / 2.2f);
}
float brightness2Saturation2(float bright) {
	return ExtensionsAnimationCurve::EvaluateSafe(
		CurveColorHelperStore::GetCurve(ColorHelperCurve::Saturation4Brightness1), bright);
}

float gamma2Lin(float value, float gamma, float max) { return Pow(value / max, gamma) * max; }
float lin2Gamma(float value, float gamma, float max) { return gamma2Lin(value, 1 / gamma, max); }

} // namespace Colors
