#include "engine/platform/Device.h"

#include "engine/base/PerApp.h"

#include <SDL.h>

#include <algorithm>
#include <ifaddrs.h>
#include <memory>
#include <net/if.h>

namespace {
struct DeviceState {
	// Any GPU that can draw the game has enough memory for the highest quality.
	int graphicsMemoryMB = 2048;
	int dpi = 400; // of a phone with the virtual screen's resolution
	bool keepsAwake = false, isPaused = false;

	void UpdateScreenSaver() const { keepsAwake && !isPaused ? SDL_DisableScreenSaver() : SDL_EnableScreenSaver(); }
};
} // namespace

int Device::ProcessorCount() { return std::max(1, SDL_GetCPUCount()); }

bool Device::IsConnected() {
	ifaddrs* interfaces = nullptr;
	if (getifaddrs(&interfaces) != 0) return false;
	const std::unique_ptr<ifaddrs, void (*)(ifaddrs*)> guard(interfaces, freeifaddrs);
	for (const ifaddrs* entry = interfaces; entry; entry = entry->ifa_next)
		if ((entry->ifa_flags & IFF_RUNNING) && !(entry->ifa_flags & IFF_LOOPBACK)) return true;
	return false;
}

int Device::GraphicsMemoryMB() { return PerApp<DeviceState>().graphicsMemoryMB; }
int Device::Dpi() { return PerApp<DeviceState>().dpi; }
void Device::SetGraphicsMemoryMB(int megabytes) { PerApp<DeviceState>().graphicsMemoryMB = std::max(1, megabytes); }
void Device::SetDpi(int dpi) { PerApp<DeviceState>().dpi = std::max(1, dpi); }

void Device::KeepAwake(bool awake) {
	PerApp<DeviceState>().keepsAwake = awake;
	PerApp<DeviceState>().UpdateScreenSaver();
}
void Device::Pause(bool paused) {
	PerApp<DeviceState>().isPaused = paused;
	PerApp<DeviceState>().UpdateScreenSaver();
}
bool Device::IsKeptAwake() { return !SDL_IsScreenSaverEnabled(); }
