#include "engine/render/ReadPixels.h"

#include "engine/render/Graphics.h"

#include <algorithm>
#include <cmath>

void ReadPixels(RenderTexture& source, Rect area, Texture& destination, Int2 at) {
	Graphics* graphics = Graphics::Running();
	if (!graphics) return;
	const Pixels image = graphics->Read(source);
	const Int2 first{ToInt(std::floor(area.x)), ToInt(std::floor(area.y))};
	const Int2 end{std::min(first.x + ToInt(area.w), image.width), std::min(first.y + ToInt(area.h), image.height)};
	for (int y = std::max(first.y, 0); y < end.y; y++) {
		const Color32* row = &image.colors[size_t(y) * image.width];
		for (int x = std::max(first.x, 0); x < end.x; x++)
			destination.SetPixel(at.x + x - first.x, at.y + y - first.y, ToColor(row[x]));
	}
}
