#pragma once

#include "engine/input/VirtualDevice.h"
#include "engine/platform/PluginHost.h"

#include <array>

// Feeds the five motion sensors of a virtual device, turned by the App's MotionSource, through the calls of a phone's
// sensor plugin: five rings of five slots, written round and round up to the present moment whenever they are read.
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
	double measuredUntil_ = 0; // of the game's clock
	double deviceSeconds_ = 1; // since the device was switched on: a time of 0 would mark an unwritten slot
	int slot_ = 0;
	float values_[SENSORS][SLOTS * 3] = {};
	int64_t times_[SENSORS][SLOTS * 2] = {}; // time and accuracy in turn
	std::array<Array, SENSORS> valueViews_, timeViews_;
};
