#include "Painting.h"

#include <png.h>

#include <algorithm>
#include <cmath>
#include <cstdint>
#include <numbers>

namespace {
constexpr float HALO_REACH = 22; // in core widths

// A hot core in a steep halo, by the distance in core widths.
float Profile(float distance) {
	const float fade = std::max(0.0f, 1 - distance / HALO_REACH);
	return 0.62f * std::exp(-0.5f * distance * distance) + 0.38f * fade * fade / (1 + 0.3f * distance);
}

// A glow keeps its hue as it dims; only the hottest part turns white.
Rgb Ramp(Rgb color, float value) {
	const float tint = std::min(1.0f, 1.5f * value), white = std::pow(std::clamp((value - 0.5f) / 0.5f, 0.0f, 1.0f), 1.6f);
	const auto channel = [&](float full) { return std::lerp(full * tint, 1.0f, white); };
	return {channel(color.r), channel(color.g), channel(color.b)};
}

bool Contains(const Path& polygon, float x, float y) {
	bool inside = false;
	for (size_t i = 0, j = polygon.size() - 1; i < polygon.size(); j = i++) {
		const Point &a = polygon[i], &b = polygon[j];
		if ((a.y > y) != (b.y > y) && x < std::lerp(a.x, b.x, (y - a.y) / (b.y - a.y))) inside = !inside;
	}
	return inside;
}
} // namespace

float Painting::Fade(float y) const {
	const float t = std::clamp((y - fadeTop) / 170, 0.0f, 1.0f);
	return std::lerp(1.0f, 0.04f, t * t * (3 - 2 * t));
}

void Painting::AddLight(int x, int y, Rgb light) {
	Rgb& pixel = pixels_[y * width + x];
	const auto add = [](float old, float more) { return old + std::min(more, 1.0f) * (1 - old); };
	pixel = {add(pixel.r, light.r), add(pixel.g, light.g), add(pixel.b, light.b)};
}

void Painting::Shade(const std::function<Rgb(float, float)>& light) {
	for (int y = 0; y < height; y++)
		for (int x = 0; x < width; x++) AddLight(x, y, Scaled(light(float(x), float(y)), Fade(float(y))));
}

// The brightest segment wins at each pixel, so joints don't show.
void Painting::Stroke(const Path& path, Rgb color) {
	std::vector<float> values(pixels_.size());
	for (size_t i = 1; i < path.size(); i++) {
		const Point &a = path[i - 1], &b = path[i];
		const float reach = HALO_REACH * std::max(a.width, b.width), dx = b.x - a.x, dy = b.y - a.y;
		const int left = std::max(0, int(std::min(a.x, b.x) - reach)), top = std::max(0, int(std::min(a.y, b.y) - reach));
		const int right = std::min(width - 1, int(std::max(a.x, b.x) + reach));
		const int bottom = std::min(height - 1, int(std::max(a.y, b.y) + reach));
		for (int y = top; y <= bottom; y++)
			for (int x = left; x <= right; x++) {
				const float t = std::clamp(((x - a.x) * dx + (y - a.y) * dy) / (dx * dx + dy * dy + 1e-6f), 0.0f, 1.0f);
				const float distance = std::hypot(x - a.x - t * dx, y - a.y - t * dy);
				const float value = std::lerp(a.power, b.power, t) * Profile(distance / std::lerp(a.width, b.width, t));
				values[y * width + x] = std::max(values[y * width + x], value);
			}
	}
	for (int i = 0; i < int(values.size()); i++)
		if (values[i] > 0) AddLight(i % width, i / width, Ramp(color, values[i] * Fade(float(i / width))));
}

void Painting::Outline(Path path, Rgb color) {
	path.push_back(path.front());
	Stroke(path, color);
}

void Painting::Fill(const Path& polygon, Rgb color, float cover) {
	for (int y = 0; y < height; y++)
		for (int x = 0; x < width; x++) {
			int hits = 0;
			for (int sample = 0; sample < 4; sample++) hits += Contains(polygon, x + sample % 2 * 0.5f, y + sample / 2 * 0.5f);
			const float alpha = cover * hits / 4;
			Rgb& pixel = pixels_[y * width + x];
			pixel = {std::lerp(pixel.r, color.r, alpha), std::lerp(pixel.g, color.g, alpha),
					 std::lerp(pixel.b, color.b, alpha)};
		}
}

void Painting::Glow(Point center, float radius, Rgb color) {
	Shade([&](float x, float y) {
		return Ramp(color, center.power * std::exp(-2.2f * std::hypot(x - center.x, y - center.y) / radius));
	});
}

bool Painting::Save(const std::string& file) const {
	std::vector<uint8_t> bytes;
	for (const Rgb& pixel : pixels_)
		for (const float channel : {pixel.r, pixel.g, pixel.b}) bytes.push_back(uint8_t(std::lround(255 * channel)));
	png_image image{};
	image.version = PNG_IMAGE_VERSION;
	image.width = png_uint_32(width);
	image.height = png_uint_32(height);
	image.format = PNG_FORMAT_RGB;
	return png_image_write_to_file(&image, file.c_str(), 0, bytes.data(), 0, nullptr);
}

Path Sample(int steps, const std::function<Point(float)>& curve) {
	Path path;
	for (int i = 0; i <= steps; i++) path.push_back(curve(float(i) / steps));
	return path;
}

Path Polygon(Point center, float radius, int sides, float turn) {
	Path path(sides, center);
	for (int i = 0; i < sides; i++) {
		const float angle = turn + 2 * std::numbers::pi_v<float> * i / sides;
		path[i].x += radius * std::sin(angle);
		path[i].y -= radius * std::cos(angle);
	}
	return path;
}
