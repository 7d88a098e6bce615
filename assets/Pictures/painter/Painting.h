// A small software painter for the game's look: thin glowing lines with soft additive blending, and dark glass solids.
#pragma once

#include <functional>
#include <string>
#include <vector>

struct Rgb {
	float r, g, b;
};
inline Rgb Scaled(Rgb color, float factor) { return {color.r * factor, color.g * factor, color.b * factor}; }

// In pixels, y down. `width` is the radius of a line's white-hot core; `power` dims it to pure color and then to nothing.
struct Point {
	float x, y, width = 1.5f, power = 1;
};
using Path = std::vector<Point>;

class Painting {
public:
	Painting(int width, int height) : width(width), height(height), pixels_(width * height, Rgb{}) {}

	void Shade(const std::function<Rgb(float x, float y)>& light); // adds light to every pixel
	void Stroke(const Path& path, Rgb color);
	void Outline(Path path, Rgb color);                     // closes the path
	void Fill(const Path& polygon, Rgb color, float cover); // paints over what is there
	void Glow(Point center, float radius, Rgb color);
	bool Save(const std::string& file) const;

	const int width, height;
	float fadeTop = 1e9f; // light fades below this row, to leave room for text

private:
	float Fade(float y) const;
	void AddLight(int x, int y, Rgb light);

	std::vector<Rgb> pixels_;
};

Path Sample(int steps, const std::function<Point(float t)>& curve); // for t from 0 to 1
Path Polygon(Point center, float radius, int sides, float turn = 0); // `turn` in radians
