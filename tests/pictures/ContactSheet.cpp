/*
 * Averages square blocks of each screenshot and writes them to the next free tile, so the picture
 * grows complete over repeated calls to Add. All screenshots must have the same size, since each
 * call sets the picture's size anew.
 */
#include "pictures/ContactSheet.h"

// The mean of a square of pixels.
static Color32 Mean(const Pixels& screen, int left, int bottom, int side) {
	int r = 0, g = 0, b = 0;
	for (int y = bottom; y < bottom + side; ++y)
		for (int x = left; x < left + side; ++x) {
			const Color32 color = screen.colors[y * screen.width + x];
			r += color.r;
			g += color.g;
			b += color.b;
		}
	const int count = side * side;
	return {uint8_t(r / count), uint8_t(g / count), uint8_t(b / count), 255};
}

void ContactSheet::Add(const Pixels& screen) {
	const int width = screen.width / shrink_, height = screen.height / shrink_;
	picture_.width = width * columns_;
	picture_.height = height * rows_;
	picture_.colors.resize(picture_.width * picture_.height);
	// Rows are stored from the bottom but filled from the top: in a 3 by 3 sheet, the fifth
	// screenshot (count_ 4) gets column 1 and bottom = 1 * height.
	const int left = count_ % columns_ * width, bottom = (rows_ - 1 - count_ / columns_) * height;
	for (int y = 0; y < height; ++y)
		for (int x = 0; x < width; ++x)
			picture_.colors[(bottom + y) * picture_.width + left + x] = Mean(screen, x * shrink_, y * shrink_, shrink_);
	++count_;
}
