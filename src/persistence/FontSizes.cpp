#include "persistence/FontSizes.h"

#include "engine/base/PerApp.h"
#include "engine/canvas/Text.h"

#include <array>

namespace {
struct Heights {
	std::array<float, 4> line{22.5f, 36.6f, 48.8f, 70.1f};
};
size_t Index(FontSizeCode code) { return size_t(code) - 1; }
}

namespace FontSizes {
int PixelSize(FontSizeCode code) { return Text::overrideSizes().at(Index(code)); }

void SetPixelSize(FontSizeCode code, int size) {
	Text::overrideSizes().at(Index(code)) = size;
	SetRenderingLocalHeight(code, float(size) * 1.152f);
}

float RenderingLocalHeight(FontSizeCode code) { return PerApp<Heights>().line.at(Index(code)); }
void SetRenderingLocalHeight(FontSizeCode code, float height) { PerApp<Heights>().line.at(Index(code)) = height; }
}
