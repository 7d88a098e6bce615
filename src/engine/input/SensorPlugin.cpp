#include "engine/input/SensorPlugin.h"

#include "engine/base/PerApp.h"
#include "engine/frame/Clock.h"
#include "engine/input/Input.h"
#include "engine/input/MotionSource.h"

#include <algorithm>
#include <cmath>

namespace {
constexpr std::string_view SENSOR_NAMES[SensorPlugin::SENSORS] = {"accelerometer", "gravity", "gyroscope",
																  "magneticfield", "rotationvector"};

// All plugins share the clock of their timestamps, since samples are ignored that seem older than the last ones.
struct DeviceClock {
	double seconds = 1; // not 0, which marks an unwritten slot
};

int SensorIndex(const Plugin::Argument& argument) {
	const auto* name = std::get_if<std::string_view>(&argument);
	if (!name) return -1;
	const auto* found = std::find(std::begin(SENSOR_NAMES), std::end(SENSOR_NAMES), *name);
	return found == std::end(SENSOR_NAMES) ? -1 : int(found - SENSOR_NAMES);
}
} // namespace

bool SensorPlugin::Call(std::string_view method, Argument argument) {
	if (method == "EngSensorPlugin_getInstance32192836" || method == "EngSensorPlugin_setSamplingPeriod32192837")
		return true;
	if (method == "EngSensorPlugin_terminate32192838") {
		listening_.fill(false);
		return true;
	}
	const int sensor = SensorIndex(argument);
	if (sensor < 0) return false;
	if (method == "EngSensorPlugin_hasSensor32192839") return Input::Motion().HasSensor(SENSOR_NAMES[sensor]);
	const bool starts = method == "EngSensorPlugin_startSensorListening32192840";
	if (!starts && method != "EngSensorPlugin_stopSensorListening32192841") return false;
	listening_[sensor] = starts;
	return true;
}

// Values and timestamps are read by two calls. Only the first takes new samples, so that the two results match.
std::span<const Plugin::Array> SensorPlugin::Arrays(std::string_view getter) {
	if (getter == "GetAllSamples") {
		MeasureUntil(Clock::Now());
		for (int i = 0; i < SENSORS; i++) valueViews_[i] = std::span<const float>(values_[i]);
		return valueViews_;
	}
	if (getter == "GetAllTimes") {
		for (int i = 0; i < SENSORS; i++) timeViews_[i] = std::span<const int64_t>(times_[i]);
		return timeViews_;
	}
	return {};
}

// Takes about 100 samples per second, spread evenly over the time since the last read and ending at `now`: a frame sees
// the current pose, and a slow frame loses no rotation.
void SensorPlugin::MeasureUntil(double now) {
	constexpr double RATE = 100;  // samples per second
	constexpr double MAX_GAP = 1; // seconds; longer gaps are pauses of the app
	constexpr double NANOSECONDS = 1e9;
	constexpr int64_t LEAD = 100'000; // nanoseconds
	const double elapsed = std::min(now - measuredUntil_, MAX_GAP);
	measuredUntil_ = now;
	if (elapsed <= 0) return;
	const int count = std::clamp(int(std::lround(elapsed * RATE)), 1, SLOTS);
	double& deviceSeconds = PerApp<DeviceClock>().seconds;
	for (int i = 0; i < count; i++) {
		const float seconds = float(elapsed / count);
		const VirtualDevice::Samples samples = device_.Measure(Input::Motion().Turn(seconds), seconds);
		deviceSeconds += elapsed / count;
		const auto time = int64_t(deviceSeconds * NANOSECONDS);
		Write(0, samples.accelerometer, time);
		Write(1, samples.gravity, time);
		Write(2, samples.gyroscope, time);
		Write(3, samples.magneticfield, time);
		Write(4, samples.rotationvector, time - LEAD); // earlier, so that fusion has it when the gyro sample comes
		slot_ = (slot_ + 1) % SLOTS;
	}
}

void SensorPlugin::Write(int sensor, Vec3 value, int64_t nanoseconds) {
	if (!listening_[sensor]) return;
	float* slot = &values_[sensor][slot_ * 3];
	slot[0] = value.x;
	slot[1] = value.y;
	slot[2] = value.z;
	times_[sensor][slot_ * 2] = nanoseconds;
}
