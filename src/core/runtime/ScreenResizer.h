// Screen metrics for layout. The GUI space is always 1080 units high, and as wide as the aspect ratio makes it. The
// screen is measured once; until then it counts as 1920 by 1080.
#pragma once

#include "core/containers/Listeners.h"
#include "engine/base/Math.h"

namespace ScreenResizer {
enum class KeshOrientation { Unknown, Landscape, Portrait };
constexpr float guiHeight = 1080;

void UpdateScreenResizing(); // only the first call measures

int screenWidth();
int screenHeight();
float ScreenAspect_WH_Usual();
float ScreenAspect_HW_Inv();
float guiWidth();
float gui2ScreenHeightScale(); // screen pixels per GUI unit

Vec2 GUIPixelSize();                  // one screen pixel in GUI units
float CalcLerp4Aspect_NarrowWide01(); // 0 at 4:3, 1 at the widest supported ratio; not clamped

int DPI();
int DPI_GUI();
int FingerPixelSize(); // a quarter of an inch

// Reads the current screen size, not the cached one.
KeshOrientation Orientation();

void ScreenLit(bool lit); // keeps the display awake

// Raised with width, height and orientation when the screen is measured.
using SizeListeners = Listeners<int, int, KeshOrientation>;
SizeListeners& ScreenChanges();

// --- Not called by the game

KeshOrientation orientation();
constexpr bool IsIPHONEX_MegaWide() { return false; }

Vec2 ScreenPixelToGUI(Vec2 pixel);
Vec2 GUIPixelToScreen(Vec2 point);
Vec2 ViewportRadius2Scaler(float radius);

int FingerGUISize();
int getApproxDPIFromResolution(); // an estimate for a phone of this resolution

// These read the current screen size, not the cached one.
int ScreenLandscapeWidth(); // the longer side
int ScreenLandscapeHeight();

SizeListeners& DelayedScreenChanges(); // raised two frames after ScreenChanges
} // namespace ScreenResizer
