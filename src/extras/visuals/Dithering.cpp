#include "extras/visuals/Dithering.h"

#include "engine/base/PerApp.h"
#include "engine/platform/Screen.h"

constexpr int SIDE = 8;

namespace {
struct DitherTexture {
	Ref<Texture> texture = New<Texture>(SIDE, SIDE);

	DitherTexture() {
		std::vector<Color> pixels;
		for (int row = 0; row < SIDE; row++)
			for (int column = 0; column < SIDE; column++) {
				// Ordered dither matrix: the lowest bits of the position weigh most, so neighbors differ most.
				int threshold = 0;
				for (int bit = 0; bit < 3; bit++)
					threshold |= (((column ^ row) >> bit & 1) * 32 + (row >> bit & 1) * 16) >> (2 * bit);
				const float gray = float(threshold) / (SIDE * SIDE - 1);
				pixels.push_back({gray, gray, gray, gray});
			}
		texture->SetFilterMode(Texture::Filter::Point);
		texture->SetWrapMode(Texture::Wrap::Repeat);
		texture->SetPixels(pixels);
		texture->Apply();
	}
};
} // namespace

const Ref<Texture>& Colors::Get8x8DitheringTexture() { return PerApp<DitherTexture>().texture; }

Vec2 Colors::DitheringScaleForCurrentRenderingSize() {
	return {float(Screen::Width() + 1) / SIDE, float(Screen::Height() + 1) / SIDE};
}
