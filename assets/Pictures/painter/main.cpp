// Paints one image for each level and weapon. A file's name must be part of the level's or weapon's reference name.
#include "Motifs.h"

#include <cmath>
#include <cstdio>

namespace {

// --- Levels

// A calm, straight tunnel; a dotted path leads past a wall to an item, and a target waits in the crosshair.
void Tutorial(Painting& p) {
	Landscape(p, 200, 1);
	const Tunnel tunnel{p, 640, 195};
	tunnel.CornerRims(MINT, AZURE);
	for (const float z : {7.0f, 11.0f, 18.0f, 30.0f, 50.0f}) tunnel.Ring(z, MINT, 0.5f - z / 150);
	tunnel.Block(1, -3, 4.5f, -0.4f, 30, WHITE);
	tunnel.Block(-4.5f, -3, -1.2f, 3, 12, WHITE);
	const Point item = tunnel.At(2.1f, 0.5f, 10);
	for (float t = 0; t < 0.85f; t += 0.085f) {
		const float z = 3 + 7 * t * t;
		const Point dot = tunnel.At(0.1f + 2 * t * t, -0.7f + 1.2f * t * t, z, 0.02f, 0.95f);
		p.Stroke({dot, dot}, ICE);
	}
	Gem(p, item, 34, 4, 0.3f, CHARTREUSE);
	const Point target = tunnel.At(4, 1.9f, 9.5f);
	Gem(p, target, 30, 3, 0.3f, RED);
	Crosshair(p, {target.x, target.y, 1, 0.8f}, 48, AZURE);
}

// A fast, banking curve with wall after wall.
void Thriller(Painting& p) {
	Landscape(p, 205, 0.9f);
	const Tunnel tunnel{p, 560, 215, 560, -110, 0.2f, -0.006f};
	tunnel.CornerRims(ORANGE, GOLD);
	for (int i = 0; i < 70; i++) {
		const float angle = 6.283f * Scatter(i), z = 3 + 12 * Scatter(i + 200);
		const float x = 5.5f * std::cos(angle), y = 3 * std::sin(angle);
		p.Stroke({tunnel.At(x, y, z, 0.008f, 0.75f), tunnel.At(x, y, z * 1.6f, 0.008f, 0)}, i % 4 ? GOLD : MAGENTA);
	}
	tunnel.Block(-4.5f, 0.5f, 4.5f, 3, 46, WHITE);
	tunnel.Block(-4.5f, -3, -1, 3, 32, WHITE);
	tunnel.Block(1.6f, -3, 4.5f, 3, 21, WHITE);
	tunnel.Block(-4.5f, -3, -2.2f, 3, 13, WHITE);
	Gem(p, tunnel.At(0.3f, -0.6f, 16), 20, 4, 0.5f, CHARTREUSE);
}

// The hexagon boss under fire: a honeycomb of plates, some with turrets, and one shot away.
void Salder(Painting& p) {
	Landscape(p, 205, 0.8f);
	constexpr float RADIUS = 46;
	const auto cell = [](int column, int row) {
		return Point{640 + 1.6f * RADIUS * column, 160 + 1.85f * RADIUS * (row + (column & 1) * 0.5f), 1.2f,
					 0.95f - 0.1f * std::abs(column)};
	};
	for (int column = -4; column <= 4; column++)
		for (int row = -1; row <= 1; row++) {
			if (column == 1 && row == 0) continue;
			const Path plate = Polygon(cell(column, row), RADIUS, 6, 0.5236f);
			p.Fill(plate, Scaled(AZURE, 0.12f), 0.96f);
			p.Outline(plate, AZURE);
		}
	const Tunnel tunnel{p, 640, 180};
	tunnel.CornerRims(MAGENTA, BLUE);
	for (const Point turret : {cell(-3, 0), cell(-1, -1), cell(0, 1), cell(3, -1)})
		Gem(p, {turret.x, turret.y}, 26, 6, 0.3f, RED);
	const Point hit = cell(1, 0);
	p.Stroke({{1320, 515, 7, 1.05f}, hit}, RED);
	p.Glow({hit.x, hit.y, 1, 1.3f}, 90, ORANGE);
	Sparks(p, hit, 130, 30, GOLD);
}

// Ribbons that wind into the distance.
void ArtMode(Painting& p) {
	Landscape(p, 250, 1);
	const Tunnel tunnel{p, 700, 215, -330, -70, 0, 0.11f};
	const Rgb colors[] = {ORANGE, AZURE, MAGENTA};
	for (int ribbon = 0; ribbon < 6; ribbon++)
		for (int strand = 0; strand < 4; strand++) {
			const float angle = ribbon * 1.047f + strand * 0.085f;
			tunnel.Rim(4.4f * std::cos(angle), 4.4f * std::sin(angle), colors[ribbon % 3], strand ? 0.014f : 0.05f,
					   1.05f - 0.16f * strand);
		}
}

// --- Weapons: each shoots from the lower left at the same target.

constexpr Point MUZZLE{-10, 235}, TARGET{490, 105};

// On the line of fire, `aside` pixels off it at the muzzle. Shots shrink with distance.
Point Along(float t, float aside, float width, float power = 1) {
	return {std::lerp(MUZZLE.x, TARGET.x, t) + aside * 0.3f * (1 - t), std::lerp(MUZZLE.y, TARGET.y, t) + aside * (1 - t),
			width * (1 - 0.6f * t), power};
}

void Range(Painting& p) { Landscape(p, 135, 0.6f); }
void Target(Painting& p) { Gem(p, TARGET, 46, 6, 0.25f, ORANGE); }

void Pulser(Painting& p) {
	Range(p);
	Target(p);
	for (int shot = 0; shot < 5; shot++) {
		const float t = 0.08f + 0.175f * shot, aside = shot % 2 ? -34.0f : 22.0f;
		p.Stroke({Along(t, aside, 2.5f, 0.45f), Along(t + 0.12f, aside, 5.5f, 1.15f)}, AZURE);
	}
	p.Glow(Along(0.92f, 0, 1, 1.1f), 22, ICE);
}

void Laser(Painting& p) {
	Range(p);
	Target(p);
	for (const float aside : {-170.0f, -40.0f, 110.0f}) p.Stroke({Along(-0.2f, aside, 3, 1.05f), Along(1, 0, 3)}, RED);
	p.Glow(Along(1, 0, 1, 1.3f), 34, RED);
}

void Particles(Painting& p) {
	Range(p);
	Gem(p, Along(1.28f, 0, 1), 26, 6, 0.6f, ORANGE);
	Target(p);
	for (const float aside : {-90.0f, -20.0f, 50.0f})
		for (int i = 0; i < 18; i++) {
			const float t = 0.04f + i * 0.073f;
			const Point dot = Along(t, aside, 3.8f, 1.05f);
			p.Stroke({dot, dot}, GOLD);
		}
}

void Rocket(Painting& p) {
	Range(p);
	Target(p);
	p.Stroke({Along(0, 0, 1.5f, 0.1f), Along(0.45f, 0, 3.5f, 0.7f), Along(0.66f, 0, 9, 1.1f)}, CHARTREUSE);
	for (const float t : {0.2f, 0.35f, 0.5f}) // shock rings
		p.Stroke(Sample(32,
						[&](float turn) {
							const float radius = 62 - 75 * t, x = 0.3f * std::cos(6.283f * turn), y = std::sin(6.283f * turn);
							const Point center = Along(t, 0, 1);
							return Point{center.x + radius * (x + 0.3f * y), center.y + radius * (y - 0.3f * x), 0.9f, 0.3f + t};
						}),
				 CHARTREUSE);
}

void Missile(Painting& p) {
	Range(p);
	Target(p);
	Crosshair(p, {TARGET.x, TARGET.y, 1, 0.9f}, 66, RED);
	const auto trail = [&](float arc, float reach) {
		p.Stroke(Sample(50,
						[&](float t) {
							Point point = Along(t * reach, 0, 1, 0.15f + 0.95f * t * t);
							point.y += arc * std::sin(3.14f * t * reach);
							point.width = 1 + 2.2f * std::pow(t, 12.0f);
							return point;
						}),
				 ICE);
	};
	trail(-135, 0.78f);
	trail(-45, 0.58f);
	trail(62, 0.8f);
}

void Blast(Painting& p) {
	Range(p);
	p.Glow({TARGET.x, TARGET.y, 1, 1.25f}, 130, ORANGE);
	p.Stroke({Along(-0.1f, 0, 11, 1.05f), Along(1, 0, 11)}, RED);
	p.Outline(Polygon({TARGET.x, TARGET.y, 1.6f, 0.9f}, 72, 64), ORANGE);
	p.Outline(Polygon({TARGET.x, TARGET.y, 1.1f, 0.6f}, 112, 64), RED);
	Sparks(p, TARGET, 150, 26, GOLD);
}

struct Picture {
	const char* file;
	void (*paint)(Painting&);
};
constexpr Picture LEVELS[] = {
	{"tutorial.png", Tutorial}, {"thriller.png", Thriller}, {"salder.png", Salder}, {"zenmode.png", ArtMode}};
constexpr Picture WEAPONS[] = {{"pulser.png", Pulser}, {"laser.png", Laser}, {"particles.png", Particles},
							   {"rocket.png", Rocket}, {"missile.png", Missile}, {"blast.png", Blast}};
} // namespace

int main() {
	bool saved = true;
	for (const Picture& level : LEVELS) {
		Painting painting(1280, 660);
		painting.fadeTop = 330; // the page writes the level's records there
		level.paint(painting);
		saved &= painting.Save(level.file);
	}
	for (const Picture& weapon : WEAPONS) {
		Painting painting(680, 250);
		weapon.paint(painting);
		saved &= painting.Save(weapon.file);
	}
	if (!saved) std::fputs("a picture could not be written\n", stderr);
	return saved ? 0 : 1;
}
