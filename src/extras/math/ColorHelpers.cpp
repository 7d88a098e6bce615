#include "extras/math/ColorHelpers.h"

#include "math/ZELMathf.h"

namespace ColorHelpers {

static constexpr Color32 gizmoPastels[] = {{147, 211, 255, 255}, {165, 150, 255, 255}, {239, 150, 255, 255},
										   {255, 150, 206, 255}, {255, 162, 156, 255}, {255, 219, 173, 255},
										   {247, 255, 147, 255}, {189, 255, 147, 255}, {147, 255, 181, 255}};

Color PastelColor(int a, float alpha) {
	const Color pastel = ToColor(gizmoPastels[ZELMathf::Mod(a, 9)]);
	return {pastel.r, pastel.g, pastel.b, alpha};
}
Color PastelDim(int a, float brightness) {
	const Color pastel = PastelColor(a, 1) * brightness;
	return {pastel.r, pastel.g, pastel.b, 1};
}

Color GrayColor(float gray) { return {Clamp01(gray), Clamp01(gray), Clamp01(gray), 1}; }
float Color2Gray(Color color) { return 0.2989f * color.r + 0.587f * color.g + 0.114f * color.b; }
float MaxValue(Color color) { return ZELMathf::Max(color.r, color.g, color.b); }
float MinValue(Color color) { return ZELMathf::Min(color.r, color.g, color.b); }
Color Clamped(Color c) { return {Clamp01(c.r), Clamp01(c.g), Clamp01(c.b), Clamp01(c.a)}; }

} // namespace ColorHelpers
