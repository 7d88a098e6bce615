// The device's capabilities, measured once, and the target frame rate.
#pragma once

namespace DeviceInfo {
constexpr int MaximumFPSOnDevice = 60;
constexpr int BatterySaveFPSOnDevice = 30;
constexpr double dMaxDeltaTimePerFrame = 2.0 / MaximumFPSOnDevice; // slower frames slow the game down

void InitInfoFromExecutionOrderInit(); // only the first call measures

// High quality costs memory and fill rate, so it is off below 1000 MB of GPU memory or on a small screen.
bool isHighQualityFonts();
bool isHighQualityGUI();
bool isHighQualityTunnel();
int numCores(); // 2..4
constexpr bool IsHugeTabletScreen() { return false; }
constexpr bool IsSuperTinyScreen() { return false; }

// The getter reflects a change immediately; frame pacing follows two frames later.
int CurrentFPS();
void SetCurrentFPS(int framesPerSecond);
// What many animations step by: the target frame time, or less in the short frames of a fast display. The target
// changes only when RecalcFrameTime is called.
float fFrameTimeForFPS();
void RecalcFrameTime();

// --- Not called by the game

int ShaderMaximumLODonThisPlatform(); // 500 below 1000 MB of GPU memory, else 1000; our shaders have one level
constexpr bool IsIPHONEX() { return false; }
constexpr bool isTextureCoordsTopDown() { return false; }
constexpr bool IsReversedZBuffer() { return false; }
enum class DeviceScreenSize { Small, Phablet, Tablet };
constexpr DeviceScreenSize ScreenSize() { return DeviceScreenSize::Phablet; }
float physicalDiagCM();
float physicalDiagInch();

// Whether the heavy generators split their work across threads. All are single-threaded at present.
enum class MultiThreadingMode { YesButNotInEditor, No, YesAlways };
constexpr MultiThreadingMode mtSplines() { return MultiThreadingMode::No; }
constexpr MultiThreadingMode mtWorld() { return MultiThreadingMode::No; }
constexpr MultiThreadingMode mtTextureGenerator() { return MultiThreadingMode::No; }
constexpr MultiThreadingMode mtQueue() { return MultiThreadingMode::No; }
} // namespace DeviceInfo
