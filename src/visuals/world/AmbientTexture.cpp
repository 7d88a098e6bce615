#include "visuals/world/AmbientTexture.h"

#include "game/player/Player.h"
#include "math/Colors.h"
#include "palette/TextureGenerator.h"

#include <algorithm>
#include <cmath>

namespace {

constexpr Color Black{0, 0, 0, 1};
constexpr float GlobalAmbientBrightness = 8;
constexpr float GlobalAmbientLimit = 1.2f;
constexpr float AmbientBlendSpeedPerPlayerSpeed = 0.05f;

// The indices of the border texels, in steps of 30 degrees clockwise from the top.
constexpr int AmbientEdgeCoords360[12] = {14, 15, 11, 7, 3, 2, 1, 0, 4, 8, 12, 13};

float Grayscale(Color c) { return 0.299f * c.r + 0.587f * c.g + 0.114f * c.b; }

int DirectionOf(Vec2 position) {
	float degrees = Atan2(position.x, position.y) * RAD_TO_DEG;
	if (degrees < 0) degrees += 360;
	return int(std::floor(degrees / 359.999f * 12)) % 12;
}

Color LightOf(ColorSet color) {
	static const auto LIGHTS = [] {
		std::array<Color, size_t(ColorSet::Last)> lights;
		for (size_t i = 0; i < lights.size(); ++i) {
			const float hue = TextureGenerator::GetHueValueForColor(ColorSet(i));
			const Color light = Colors::ColorForHUE3(hue, 0.5f, {}, 0);
			lights[i] = hue < 0 ? Colors::GrayColor(light) : light;
		}
		return lights;
	}();
	return LIGHTS.at(size_t(color));
}

void MixTheCenter(AmbientTexture::Colors16& colors) {
	constexpr int MIXED_FROM[4][6] = {
		{5, 0, 1, 2, 4, 8}, {6, 1, 2, 3, 7, 11}, {9, 12, 13, 14, 8, 4}, {10, 13, 14, 15, 11, 7}};
	for (const auto& [center, a, b, c, d, e] : MIXED_FROM)
		colors[center] = (colors[a] + colors[b] + colors[c] + colors[d] + colors[e]) * (0.2f * 0.6f);
}

AmbientTexture::Colors16 PageColors() {
	constexpr Color gray{0.5f, 0.5f, 0.5f, 1};
	constexpr Color red{1, 0, 0, 1}, green{0, 1, 0, 1}, cyan{0, 1, 1, 1};
	AmbientTexture::Colors16 colors = {gray, gray,  gray,  gray,  red, Black, Black, green,
									   red,  Black, Black, green, red, cyan,  cyan,  green};
	for (Color& color : colors) color = color * 0.2f;
	return colors;
}

} // namespace

AmbientTexture::AmbientTexture() {
	shown_.fill(Black);
	rims_.reserve(50);
	world_->SetPixels(shown_);
	world_->Apply();
	pages_->SetPixels(PageColors());
	pages_->Apply();
}

void AmbientTexture::Update(float gameTick) { Blend(Player::CurSpeed() * gameTick * AmbientBlendSpeedPerPlayerSpeed); }

void AmbientTexture::Blend(float fraction) {
	Colors16 target = CollectRims();
	MixTheCenter(target);
	Colors16 texels;
	for (size_t i = 0; i < shown_.size(); ++i) {
		const Color color = shown_[i] = Lerp(shown_[i], target[i], fraction);
		// The texture clamps each channel, which would turn bright orange to yellow.
		texels[i] = color * (1 / std::max({1.0f, color.r, color.g, color.b}));
	}
	world_->SetPixels(texels);
	world_->Apply();
}

AmbientTexture::Colors16 AmbientTexture::CollectRims() {
	Colors16 colors;
	colors.fill(Black);
	for (const Rim& rim : rims_) {
		if (rim.brightness == 0) continue;
		const float damping = 1 + Clamp(Length(rim.center) - 10, 0, 100);
		const Color light = LightOf(rim.color) * (rim.brightness * GlobalAmbientBrightness / damping);
		const int direction = DirectionOf(rim.center);
		const auto add = [&colors](int to, Color c) {
			Color& pixel = colors[AmbientEdgeCoords360[(to + 12) % 12]];
			pixel = pixel + c;
		};
		add(direction, light);
		add(direction - 1, light * 0.65f);
		add(direction + 1, light * 0.65f);
	}
	rims_.clear();

	float brightest = 0;
	for (const Color color : colors) brightest = std::max(brightest, Grayscale(color));
	if (brightest > GlobalAmbientLimit) {
		for (Color& color : colors) color = color * (GlobalAmbientLimit / brightest);
	}
	return colors;
}
