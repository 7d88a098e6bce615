#include "extras/math/ColorSpaceRetro.h"

#include "engine/base/PerApp.h"
#include "math/Colors.h"

#include <cmath>

namespace ColorSpaceRetro {
namespace {
constexpr float CLEAN_COLOR_BIAS = 0.4f; // a mix must be much closer than a palette color to win

struct ExtendedPalette {
	std::vector<ColorPalette> fullUsablePalette;
	std::vector<Vec3> xyz; // of each entry's perceived color

	void Add(const ColorPalette& entry) {
		fullUsablePalette.push_back(entry);
		xyz.push_back(Colors::RGB2XYZ(ToColor(entry.perceptedColor)));
	}
};

Color32 mixedColor(Color32 a, Color32 b) {
	return {uint8_t((a.r + b.r) / 2), uint8_t((a.g + b.g) / 2), uint8_t((a.b + b.b) / 2), 0};
}

ExtendedPalette createMixPalette(std::span<const Color32> colors) {
	ExtendedPalette palette;
	for (size_t i = 0; i < colors.size(); i++) {
		palette.Add({colors[i], {colors[i], colors[i]}, true});
		for (size_t k = i + 1; k < colors.size(); k++)
			palette.Add({mixedColor(colors[i], colors[k]), {colors[i], colors[k]}, false});
	}
	return palette;
}

Ref<Texture> MakeVolume(const char* name, int volumeDim, std::span<const Color32> cells) {
	const Ref<Texture> volume = New<Texture>(volumeDim * volumeDim, volumeDim);
	volume->name = name;
	volume->SetFilterMode(Texture::Filter::Point);
	volume->SetPixels(cells);
	volume->Apply();
	return volume;
}
} // namespace

std::pair<Ref<Texture>, Ref<Texture>> CreateRetro3DVolumes(std::span<const Color32> retroPalette, int volumeDim) {
	PerApp<ExtendedPalette>() = createMixPalette(retroPalette);
	const bool isSupported = volumeDim == 8 || volumeDim == 16 || volumeDim == 32 || volumeDim == 64;
	const int step = isSupported ? 256 / volumeDim : 0;
	std::vector<Color32> first, second;
	for (int g = 0; g < volumeDim; g++)
		for (int b = 0; b < volumeDim; b++)
			for (int r = 0; r < volumeDim; r++) {
				const ColorPalette& entry = FindClosestColor({uint8_t(r * step), uint8_t(g * step), uint8_t(b * step)});
				first.push_back(entry.colors[0]);
				second.push_back(entry.colors[1]);
			}
	return {MakeVolume("RetroVolume1", volumeDim, first), MakeVolume("RetroVolume2", volumeDim, second)};
}

const ColorPalette& FindClosestColor(Color32 color) {
	const auto& [entries, xyz] = PerApp<ExtendedPalette>();
	const Vec3 wanted = Colors::RGB2XYZ(ToColor(color));
	size_t best = 0;
	float least = INFINITY;
	for (size_t i = 0; i < entries.size(); i++) {
		const float difference = Distance(wanted, xyz[i]) * (entries[i].cleanColor ? CLEAN_COLOR_BIAS : 1);
		if (difference >= least) continue;
		least = difference;
		best = i;
	}
	return entries.at(best);
}
} // namespace ColorSpaceRetro
