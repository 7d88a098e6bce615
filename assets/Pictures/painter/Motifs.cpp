#include "Motifs.h"

#include <algorithm>
#include <cmath>

namespace {
constexpr float HALF_WIDTH = 4.5f, HALF_HEIGHT = 3, LENGTH = 90, FOCAL_LENGTH = 520;
} // namespace

float Scatter(int index) {
	const double value = std::sin(index * 12.9898 + 4.1) * 43758.5453;
	return float(value - std::floor(value));
}

void Landscape(Painting& painting, float horizonY, float brightness) {
	const float width = float(painting.width), height = float(painting.height);
	painting.Shade([&](float, float y) {
		const float above = (horizonY - y) / (2 * horizonY);
		const float sky = above > 0 ? std::exp(-3.5f * above) : 0, haze = std::exp(-16 * std::abs(above));
		return Scaled({0.02f, 0.07f + 0.13f * sky + 0.07f * haze, 0.09f + 0.13f * sky + 0.5f * haze}, brightness);
	});
	for (int line = -14; line <= 14; line++)
		painting.Stroke({{width / 2 + line * width / 60, horizonY + 12, 0.6f, 0},
						 {width / 2 + line * width / 7, height, 0.8f, 0.3f * brightness}},
						AZURE);
	for (int row = 1; row < 8; row++) {
		const float y = horizonY + (height - horizonY) * 0.85f / row, power = 0.26f * brightness / std::sqrt(float(row));
		painting.Stroke({{0, y, 0.7f, power}, {width, y, 0.7f, power}}, AZURE);
	}
	painting.Stroke({{0, horizonY, 1, 0.45f * brightness}, {width, horizonY, 1, 0.45f * brightness}}, ICE);
	for (int i = 0; i < 11; i++) {
		const float x = width * (i + Scatter(i)) / 11, offCenter = std::abs(2 * x / width - 1);
		const float size = 2 * horizonY * (0.02f + 0.13f * offCenter * offCenter * (0.4f + Scatter(i + 20)));
		const Point left{x - size, horizonY + size * 0.3f, 0.7f, 0}, right{x + size, left.y, 0.7f, 0};
		const Point tip{x, horizonY - size * 0.9f, 0.8f, 0.4f * brightness};
		painting.Fill({left, tip, right}, {0.01f, 0.04f, 0.06f}, 0.92f);
		painting.Stroke({left, tip, right}, ICE);
	}
}

float Tunnel::PixelsPerMeter(float z) const { return FOCAL_LENGTH / z; }

Point Tunnel::At(float x, float y, float z, float thickness, float power) const {
	const float angle = roll + twist * z, scale = PixelsPerMeter(z), along = z / LENGTH;
	return {centerX + bendX * along + scale * (x * std::cos(angle) - y * std::sin(angle)),
			centerY + bendY * along - scale * (x * std::sin(angle) + y * std::cos(angle)),
			std::max(0.75f, thickness * scale), power};
}

void Tunnel::Rim(float x, float y, Rgb color, float thickness, float power) const {
	painting.Stroke(Sample(70,
						   [&](float t) {
							   const float z = 1.5f * std::pow(LENGTH / 1.5f, t);
							   return At(x, y, z, thickness, power * std::pow(std::max(0.0f, 1 - z / LENGTH), 1.5f));
						   }),
					color);
}

void Tunnel::CornerRims(Rgb main, Rgb second) const {
	for (const float x : {-HALF_WIDTH, HALF_WIDTH})
		for (const float side : {-1.0f, 1.0f}) {
			Rim(x, side * HALF_HEIGHT, main, 0.06f, 1.1f);
			Rim(x, side * (HALF_HEIGHT - 0.5f), second, 0.014f, 0.8f);
			Rim(x, side * (HALF_HEIGHT - 1.9f), second, 0.012f, 0.55f);
		}
}

void Tunnel::Ring(float z, Rgb color, float power) const {
	const auto corner = [&](float x, float y) { return At(x * HALF_WIDTH, y * HALF_HEIGHT, z, 0.014f, power); };
	painting.Outline({corner(-1, -1), corner(-1, 1), corner(1, 1), corner(1, -1)}, color);
}

void Tunnel::Block(float left, float bottom, float right, float top, float z, Rgb edge) const {
	const auto face = [&](float depth, float power) {
		return Path{At(left, bottom, depth, 0.03f, power), At(left, top, depth, 0.03f, power),
					At(right, top, depth, 0.03f, power), At(right, bottom, depth, 0.03f, power)};
	};
	const Path front = face(z, 0.95f), back = face(z + 1.5f, 0.5f);
	for (size_t i = 0; i < 4; i++) {
		const Path side{front[i], front[(i + 1) % 4], back[(i + 1) % 4], back[i]};
		painting.Fill(side, Scaled(edge, 0.06f), 0.9f);
		painting.Outline(side, edge);
	}
	painting.Fill(front, Scaled(edge, 0.07f), 0.96f);
	painting.Outline(front, edge);
}

void Gem(Painting& painting, Point center, float radius, int sides, float turn, Rgb edge) {
	center.width = std::clamp(radius / 32, 1.0f, 2.0f);
	const Path rim = Polygon(center, radius, sides, turn);
	const Point peak{center.x - radius * 0.1f, center.y - radius * 0.06f, center.width * 0.8f, 0.85f};
	const Path table = Polygon(peak, radius * 0.48f, sides, turn);
	painting.Fill(rim, Scaled(edge, 0.07f), 0.96f);
	Path edges = rim; // one stroke, so that the halos don't pile up
	for (int i = 0; i <= sides; i++)
		edges.insert(edges.end(), {rim[i % sides], table[i % sides], table[(i + 1) % sides]});
	painting.Stroke(edges, edge);
}

void Crosshair(Painting& painting, Point center, float radius, Rgb color) {
	center.width = 0.9f;
	painting.Outline(Polygon(center, radius, 48), color);
	const Path inner = Polygon(center, radius * 0.8f, 4), outer = Polygon(center, radius * 1.3f, 4);
	for (size_t i = 0; i < 4; i++) painting.Stroke({inner[i], outer[i]}, color);
}

void Sparks(Painting& painting, Point center, float radius, int count, Rgb color) {
	for (int i = 0; i < count; i++) {
		const float angle = 6.283f * (i + Scatter(i)) / count, distance = radius * (0.45f + 0.55f * Scatter(i + 50));
		const Point shard{center.x + distance * std::cos(angle), center.y + distance * std::sin(angle), 0.8f, 0.85f};
		painting.Outline(Polygon(shard, 2.5f + 5 * Scatter(i + 90), 3, angle), color);
	}
}
