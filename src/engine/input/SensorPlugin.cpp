#include "engine/input/SensorPlugin.h"

#include "engine/frame/Clock.h"
#include "engine/input/Input.h"
#include "engine/input/MotionSource.h"

#include <algorithm>
#include <cmath>

namespace {
constexpr std::string_view SENSOR_NAMES[SensorPlugin::SENSORS] = {"accelerometer", "gravity", "gyroscope",
																  "magneticfield", "rotationvector"};

int SensorNumber(const Plugin::Argument& argument) {
	const auto* name = std::get_if<std::string_view>(&argument);
	if (!name) return -1;
	const auto* found = std::find(std::begin(SENSOR_NAMES), std::end(SENSOR_NAMES), *name);
	return found == std::end(SENSOR_NAMES) ? -1 : int(found - SENSOR_NAMES);
}
}

bool SensorPlugin::Call(std::string_view method, Argument argument) {
	if (method == "EngSensorPlugin_getInstance32192836" || method == "EngSensorPlugin_setSamplingPeriod32192837")
		return true;
	if (method == "EngSensorPlugin_terminate32192838") {
		listening_.fill(false);
		return true;
	}
	const int sensor = SensorNumber(argument);
	if (sensor < 0) return false;
	if (method == "EngSensorPlugin_hasSensor32192839") return Input::Motion().HasSensor(SENSOR_NAMES[sensor]);
	if (method == "EngSensorPlugin_startSensorListening32192840") return listening_[sensor] = true;
	if (method == "EngSensorPlugin_stopSensorListening32192841") return !(listening_[sensor] = false);
	return false;
}

// Values and times are read by two calls. Only the first one measures, so that they belong together.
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

// About 100 samples a second. They divide the time since the last look evenly and end at `now`, so that a picture
// shows the device as it is held at that moment, and a slow frame loses none of the way.
void SensorPlugin::MeasureUntil(double now) {
	constexpr double RATE = 100, NANOSECONDS = 1e9, LONGEST_BREAK = 1; // while the game sleeps, so does the device
	constexpr int64_t LEAD = 100'000;
	const double elapsed = std::min(now - measuredUntil_, LONGEST_BREAK);
	measuredUntil_ = now;
	if (elapsed <= 0) return;
	const int count = std::clamp(int(std::lround(elapsed * RATE)), 1, SLOTS);
	for (int i = 0; i < count; i++) {
		const float seconds = float(elapsed / count);
		const VirtualDevice::Samples samples = device_.Measure(Input::Motion().Turn(seconds), seconds);
		deviceSeconds_ += elapsed / count;
		const auto time = int64_t(deviceSeconds_ * NANOSECONDS);
		Write(0, samples.accelerometer, time);
		Write(1, samples.gravity, time);
		Write(2, samples.gyroscope, time);
		Write(3, samples.magneticfield, time);
		Write(4, samples.rotationvector, time - LEAD); // each turn finds its goal waiting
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
