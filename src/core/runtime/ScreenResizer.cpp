#include "core/runtime/ScreenResizer.h"

#include "core/runtime/ZELThreading.h"
#include "engine/base/PerApp.h"
#include "engine/platform/Device.h"
#include "engine/platform/Screen.h"

#include <algorithm>

namespace ScreenResizer {
namespace {
struct Metrics {
	int width = 1920, height = 1080;
	KeshOrientation orientation = KeshOrientation::Landscape;
	bool isMeasured = false, isLit = false;
	SizeListeners changes, delayedChanges;
};
} // namespace

static Metrics& Measured() { return PerApp<Metrics>(); }

void UpdateScreenResizing() {
	Metrics& screen = Measured();
	if (screen.isMeasured) return;
	screen.isMeasured = true;
	screen.width = Screen::Width();
	screen.height = Screen::Height();
	screen.orientation = Orientation();
	screen.changes.Raise(screen.width, screen.height, screen.orientation);
	if (!screen.delayedChanges.IsEmpty()) {
		ZELThreading::InvokeFrameDelayed(1, [] {
			const Metrics& now = Measured();
			now.delayedChanges.Raise(now.width, now.height, now.orientation);
		});
	}
}

int screenWidth() { return Measured().width; }
int screenHeight() { return Measured().height; }
float ScreenAspect_WH_Usual() { return float(screenWidth()) / float(screenHeight()); }
float ScreenAspect_HW_Inv() { return float(screenHeight()) / float(screenWidth()); }
float guiWidth() { return float(screenWidth()) * (guiHeight / float(screenHeight())); }
float gui2ScreenHeightScale() { return float(screenHeight()) / guiHeight; }
KeshOrientation orientation() { return Measured().orientation; }

Vec2 ScreenPixelToGUI(Vec2 pixel) { return pixel / gui2ScreenHeightScale(); }
Vec2 GUIPixelToScreen(Vec2 point) { return point * gui2ScreenHeightScale(); }
Vec2 GUIPixelSize() { return Vec2{1, 1} / gui2ScreenHeightScale(); }
Vec2 ViewportRadius2Scaler(float radius) { return {radius * ScreenAspect_HW_Inv(), radius}; }
float CalcLerp4Aspect_NarrowWide01() {
	constexpr float NARROW = 4.0f / 3, WIDE = 2.164251f;
	return (ScreenAspect_WH_Usual() - NARROW) / (WIDE - NARROW);
}

int DPI() { return Device::Dpi(); }
int DPI_GUI() { return ToInt(float(DPI()) / gui2ScreenHeightScale()); }
int FingerPixelSize() { return DPI() / 4; }
int FingerGUISize() { return DPI_GUI() / 4; }
int getApproxDPIFromResolution() {
	const int side = ScreenLandscapeHeight();
	return side >= 1440 ? 480 : side < 1080 ? 320 : 380;
}

int ScreenLandscapeWidth() { return std::max(Screen::Width(), Screen::Height()); }
int ScreenLandscapeHeight() { return std::min(Screen::Width(), Screen::Height()); }
KeshOrientation Orientation() {
	return Screen::Width() > Screen::Height() ? KeshOrientation::Landscape : KeshOrientation::Portrait;
}

void ScreenLit(bool lit) {
	if (Measured().isLit != lit) Device::KeepAwake(lit);
	Measured().isLit = lit;
}

SizeListeners& ScreenChanges() { return Measured().changes; }
SizeListeners& DelayedScreenChanges() { return Measured().delayedChanges; }
} // namespace ScreenResizer
