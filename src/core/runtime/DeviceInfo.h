// What the machine can do, measured once, and the frame rate that it aims at.
#pragma once

namespace DeviceInfo {
constexpr int MaximumFPSOnDevice = 60;
constexpr int BatterySaveFPSOnDevice = 30;
constexpr double dMaxDeltaTimePerFrame = 2.0 / MaximumFPSOnDevice; // slower frames slow the game down

void InitInfoFromExecutionOrderInit(); // measures, the first time

// Good looks cost memory and fill rate: off below 1000 MB of graphics memory or on a small screen.
bool isHighQualityFonts();
bool isHighQualityGUI();
bool isHighQualityTunnel();
int numCores(); // 2..4
constexpr bool IsHugeTabletScreen() { return false; }
constexpr bool IsSuperTinyScreen() { return false; }
constexpr bool IsIPHONEX() { return false; }
constexpr bool isTextureCoordsTopDown() { return false; }
constexpr bool IsReversedZBuffer() { return false; }
enum class DeviceScreenSize { Small, Phablet, Tablet };
constexpr DeviceScreenSize ScreenSize() { return DeviceScreenSize::Phablet; }
float physicalDiagCM();
float physicalDiagInch();

// Whether the heavy generators share their work out among threads. At present each does it all by itself.
enum class MultiThreadingMode { YesButNotInEditor, No, YesAlways };
constexpr MultiThreadingMode mtSplines() { return MultiThreadingMode::No; }
constexpr MultiThreadingMode mtWorld() { return MultiThreadingMode::No; }
constexpr MultiThreadingMode mtTextureGenerator() { return MultiThreadingMode::No; }
constexpr MultiThreadingMode mtQueue() { return MultiThreadingMode::No; }

// Reads back at once; the display follows two frames later.
int CurrentFPS();
void SetCurrentFPS(int framesPerSecond);
// Many animations step by the frame time that is aimed at. It follows the frame rate only when told.
float fFrameTimeForFPS();
void RecalcFrameTime();
}
