#include "palette/LookupRamp.h"

#include "math/Colors.h"

namespace {
constexpr Color Black{0, 0, 0, 1};
constexpr float NEAR_BLACK_THRESHOLD = 2 / 255.0f;
} // namespace

Color LookupRamp::Shade(float profile, float columnPower) const {
	const float brightness = power.Evaluate(profile) * columnPower;
	const float clamped = Clamp01(brightness);
	Color color = Colors::ColorForHUE3(hue + hueShift.Evaluate(clamped), brightness, tint, tintPower.Evaluate(clamped));
	const float factor = Clamp(saturation.Evaluate(Colors::Luminosity(color)), 0, 2);
	color = Colors::TransformHSV(color, 0, factor, 1);
	if (hue >= 0) return color;
	const float gray = Colors::Luminosity(color);
	return {gray, gray, gray, 0};
}

void RenderLookup(const LookupRamp& ramp, const Curve& profile, LookupEdges edges, int width, std::span<Color> pixels) {
	const int height = int(pixels.size()) / width;
	for (int x = 0; x < width; ++x) {
		const float columnPower = Pow(float(x) / float(width - 1), 1 / 0.9f) * ramp.powerMultiplier;
		for (int y = 0; y < height; ++y) {
			Color color = ramp.Shade(profile.Evaluate(float(y) / float(height - 1)), columnPower);
			const bool isBorder = y == 0 || y == height - 1;
			// Tuned with these weights, not with those of Colors::Luminosity.
			const float gray = 0.299f * color.r + 0.587f * color.g + 0.114f * color.b;
			if (isBorder && (edges.blackTopBottom || gray < NEAR_BLACK_THRESHOLD)) color = Black;
			if (x == 0 && edges.blackLeft) color = Black;
			pixels[x + y * width] = color;
		}
	}
}
