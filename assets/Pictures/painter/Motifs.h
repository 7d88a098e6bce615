// The images' building blocks: the game's colors, its sky, its tunnel and its objects.
#pragma once

#include "Painting.h"

constexpr Rgb ORANGE{1, 0.36f, 0.02f}, GOLD{1, 0.72f, 0.04f}, CHARTREUSE{0.55f, 1, 0.05f}, MINT{0.03f, 1, 0.55f},
	ICE{0.2f, 0.9f, 1}, AZURE{0.02f, 0.5f, 1}, BLUE{0.1f, 0.16f, 1}, MAGENTA{1, 0.05f, 0.8f},
	RED{1, 0.07f, 0.05f}, WHITE{0.55f, 0.66f, 0.72f};

float Scatter(int index); // a fixed random number from 0 to 1

// The teal sky, the horizon with its pyramids, and the ground grid.
void Landscape(Painting& painting, float horizonY, float brightness);

// The view down a tunnel that bends and twists. Coordinates are in meters, y up.
struct Tunnel {
	Painting& painting;
	float centerX, centerY;     // of the near end, in pixels
	float bendX = 0, bendY = 0; // pixels by which the far end is displaced
	float roll = 0, twist = 0;  // radians at the near end, and per meter

	Point At(float x, float y, float z, float thickness = 0.03f, float power = 1) const;
	float PixelsPerMeter(float z) const;
	void Rim(float x, float y, Rgb color, float thickness, float power) const; // a line along the whole tunnel
	void CornerRims(Rgb main, Rgb second) const;
	void Ring(float z, Rgb color, float power) const;
	void Block(float left, float bottom, float right, float top, float z, Rgb edge) const;
};

void Gem(Painting& painting, Point center, float radius, int sides, float turn, Rgb edge); // a target, item or enemy
void Crosshair(Painting& painting, Point center, float radius, Rgb color);
void Sparks(Painting& painting, Point center, float radius, int count, Rgb color);
