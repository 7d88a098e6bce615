#include "extras/math/ColorBlending.h"

#include <algorithm>

namespace Colors {

static float Overlay(float v, float o) { return v < 0.5f ? 2 * v * o : 1 - 2 * (1 - v) * (1 - o); }
Color Overlay(Color me, Color o) { return {Overlay(me.r, o.r), Overlay(me.g, o.g), Overlay(me.b, o.b), 1}; }
void ScreenAdd(Color& me, Color s) {
	me = {1 - (1 - s.r) * (1 - me.r), 1 - (1 - s.g) * (1 - me.g), 1 - (1 - s.b) * (1 - me.b), me.a};
}

} // namespace Colors

namespace ExtensionsColors {

std::vector<Color32> ToColor32(std::span<const Color> me) {
	std::vector<Color32> colors;
	for (const Color color : me) colors.push_back(::ToColor32(color));
	return colors;
}

template<class Blend> static Color32 PerChannel(Color32 a, Color32 b, Blend blend) {
	const auto channel = [&](uint8_t x, uint8_t y) { return uint8_t(std::min(blend(int(x), int(y)), 255)); };
	return {channel(a.r, b.r), channel(a.g, b.g), channel(a.b, b.b), a.a};
}
Color32 MultRGB(Color32 me, Color32 with) {
	return PerChannel(me, with, [](int a, int b) { return a * b / 255; });
}
Color32 AddRGB(Color32 me, Color32 with) {
	return PerChannel(me, with, [](int a, int b) { return a + b; });
}
Color32 MixRGB(Color32 me, Color32 with) {
	return PerChannel(me, with, [](int a, int b) { return (a + b) / 2; });
}

} // namespace ExtensionsColors
