#include "persistence/FontSizes.h"

#include "core/runtime/ScreenResizer.h"
#include "engine/base/PerApp.h"
#include "engine/canvas/Text.h"

#include <algorithm>
#include <array>

namespace {
struct Tables {
	std::array<float, 4> lineHeights{22.5f, 36.6f, 48.8f, 70.1f};
	std::array<int, 4> fontSizesDPIAdjusted{20, 32, 40, 60};
	std::array<int, 4> fontSizesScreenSizeAdjusted{20, 32, 40, 60};
};
size_t Index(FontSizeCode code) { return size_t(code) - 1; }
int ScaledForDpi(int size, int dpi) { return std::clamp(size * dpi / 200, 20, 160); }
} // namespace

namespace FontSizes {
int PixelSize(FontSizeCode code) { return Text::overrideSizes().at(Index(code)); }

void SetPixelSize(FontSizeCode code, int size) {
	Text::overrideSizes().at(Index(code)) = size;
	SetRenderingLocalHeight(code, float(size) * 1.152f);
	Tables& tables = PerApp<Tables>();
	tables.fontSizesDPIAdjusted[Index(code)] = ScaledForDpi(size, ScreenResizer::DPI_GUI());
	tables.fontSizesScreenSizeAdjusted[Index(code)] = ScaledForDpi(size, ScreenResizer::DPI());
}

int DPIAdjusted(FontSizeCode code) { return PerApp<Tables>().fontSizesDPIAdjusted.at(Index(code)); }
int ScreenSizeAdjusted(FontSizeCode code) { return PerApp<Tables>().fontSizesScreenSizeAdjusted.at(Index(code)); }

float RenderingLocalHeight(FontSizeCode code) { return PerApp<Tables>().lineHeights.at(Index(code)); }
void SetRenderingLocalHeight(FontSizeCode code, float height) { PerApp<Tables>().lineHeights.at(Index(code)) = height; }
} // namespace FontSizes
