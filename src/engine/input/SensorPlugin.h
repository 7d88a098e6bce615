#pragma once

#include "engine/input/VirtualDevice.h"
#include "engine/platform/PluginHost.h"

#include <array>

// Exposes the virtual device's five motion sensors through the interface of a phone's sensor plugin. Each sensor has
// a ring buffer of five samples, which is filled up to the current time whenever it is read.
class SensorPlugin : public Plugin {
public:
	static constexpr std::string_view CLASS_NAME = "com.brillmoor.eng.sensor.EngSensorPlugin";
	static constexpr int SENSORS = 5, SLOTS = 5;

	explicit SensorPlugin(VirtualDevice device = VirtualDevice()) : device_(device) {}

	bool Call(std::string_view method, Argument argument) override;
	std::span<const Array> Arrays(std::string_view getter) override;

private:
	void MeasureUntil(double now);
	void Write(int sensor, Vec3 value, int64_t nanoseconds);

	VirtualDevice device_;
	std::array<bool, SENSORS> listening_{};
	double measuredUntil_ = 0; // by Clock::Now
	int slot_ = 0;
	float values_[SENSORS][SLOTS * 3] = {};
	int64_t times_[SENSORS][SLOTS * 2] = {}; // interleaved: timestamp, accuracy
	std::array<Array, SENSORS> valueViews_, timeViews_;
};
