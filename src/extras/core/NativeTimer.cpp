#include "extras/core/NativeTimer.h"

#include "engine/platform/PluginHost.h"

static int64_t ReadClock(std::string_view getter) {
	Plugin* timer = PluginHost::Find("com.brillmoor.eng.timer.EngTimerPlugin");
	const std::span<const Plugin::Array> answer = timer ? timer->Arrays(getter) : std::span<const Plugin::Array>();
	const auto* value = answer.empty() ? nullptr : std::get_if<std::span<const int64_t>>(&answer[0]);
	return value && !value->empty() ? value->front() : 0;
}

int64_t NativeTimer::getAndroidClock() { return ReadClock("EngTimerPlugin_getSystemClock32192822"); }
int64_t NativeTimer::getAndroidClockNano() { return ReadClock("EngTimerPlugin_getSystemClockNano32192823"); }
