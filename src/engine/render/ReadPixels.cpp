#include "engine/render/ReadPixels.h"

#include "engine/platform/Screen.h"
#include "engine/render/Graphics.h"

#include <algorithm>
#include <cmath>

// `size` is the size of the image in the units of `area`. If its resolution differs, the nearest pixel is taken.
static void CopyArea(const Pixels& image, Int2 size, Rect area, Texture& destination, Int2 at) {
	const Int2 first{ToInt(std::floor(area.x)), ToInt(std::floor(area.y))};
	const Int2 end{std::min(first.x + ToInt(area.w), size.x), std::min(first.y + ToInt(area.h), size.y)};
	for (int y = std::max(first.y, 0); y < end.y; y++) {
		const Color32* row = &image.colors[size_t((2 * y + 1) * image.height / (2 * size.y)) * image.width];
		for (int x = std::max(first.x, 0); x < end.x; x++) {
			const Color32 color = row[(2 * x + 1) * image.width / (2 * size.x)];
			destination.SetPixel(at.x + x - first.x, at.y + y - first.y, ToColor(color));
		}
	}
}

void ReadPixels(RenderTexture& source, Rect area, Texture& destination, Int2 at) {
	if (Graphics* graphics = Graphics::Running())
		CopyArea(graphics->Read(source), {source.Width(), source.Height()}, area, destination, at);
}

void ReadScreenPixels(Rect area, Texture& destination, Int2 at) {
	if (Graphics* graphics = Graphics::Running())
		CopyArea(graphics->Read(), {Screen::Width(), Screen::Height()}, area, destination, at);
}
