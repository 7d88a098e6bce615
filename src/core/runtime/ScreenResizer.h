// The screen as layouts see it: 1080 units high whatever its pixels, and as wide as its shape makes it. Measured once;
// before that it counts as 1920 by 1080.
#pragma once

#include "core/containers/Listeners.h"
#include "engine/base/Math.h"

namespace ScreenResizer {
enum class KeshOrientation { Unknown, Landscape, Portrait };
constexpr float guiHeight = 1080;

void UpdateScreenResizing(); // measures, the first time

int screenWidth();
int screenHeight();
float ScreenAspect_WH_Usual();
float ScreenAspect_HW_Inv();
float guiWidth();
float gui2ScreenHeightScale(); // screen pixels for one unit
KeshOrientation orientation();
constexpr bool IsIPHONEX_MegaWide() { return false; }

Vec2 ScreenPixelToGUI(Vec2 pixel);
Vec2 GUIPixelToScreen(Vec2 point);
Vec2 GUIPixelSize(); // one screen pixel in units
Vec2 ViewportRadius2Scaler(float radius);
float CalcLerp4Aspect_NarrowWide01(); // 0 at 4:3, 1 at the widest planned shape, above 1 beyond

int DPI();
int DPI_GUI();
int FingerPixelSize(); // a quarter of an inch
int FingerGUISize();
int getApproxDPIFromResolution(); // a guess for a phone with as many pixels

// The screen as it is now, measured anew.
int ScreenLandscapeWidth(); // the longer side
int ScreenLandscapeHeight();
KeshOrientation Orientation();

void ScreenLit(bool lit); // keeps the screen from going dark

// Width, height and orientation, told when the screen is measured; the second kind hears of it two frames later.
using SizeListeners = Listeners<int, int, KeshOrientation>;
SizeListeners& ScreenChanges();
SizeListeners& DelayedScreenChanges();
}
