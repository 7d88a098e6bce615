#include "input/Sensor_Android.h"

#include "engine/base/Log.h"
#include "engine/base/PerApp.h"
#include "input/PluginAndroidHelper.h"
#include "input/SensorManager.h"
#include "input/SensorSamples.h"

#include <algorithm>
#include <array>

using namespace SensorSamples;
using PluginAndroidHelper::Fill;

namespace {
struct SensorRing {
	std::string_view name;
	SensorType type;
	std::array<float, Sensor_Android::SampleCount * 3> values{};
	std::array<int64_t, Sensor_Android::SampleCount * 2> timeaccuracy{}; // interleaved: nanoseconds, accuracy
};

struct SensorBridge {
	Plugin* plugin = nullptr; // set while it runs
	std::array<SensorRing, 5> rings{{{"accelerometer", SensorType::Accelerometer},
									 {"gravity", SensorType::Gravity},
									 {"gyroscope", SensorType::Gyroscope},
									 {"magneticfield", SensorType::Magneticfield},
									 {"rotationvector", SensorType::RotationVector}}};
};

void ReadSensors(SensorBridge& bridge) {
	const auto samples = bridge.plugin->Arrays("GetAllSamples");
	for (std::size_t i = 0; i < std::min(samples.size(), bridge.rings.size()); i++)
		Fill<float>(bridge.rings[i].values, samples[i]);
	const auto times = bridge.plugin->Arrays("GetAllTimes");
	for (std::size_t i = 0; i < std::min(times.size(), bridge.rings.size()); i++)
		Fill<int64_t>(bridge.rings[i].timeaccuracy, times[i]);
}

// A plugin that fails to start counts as no sensors.
Plugin* StartPlugin() try {
	Plugin* plugin = PluginHost::Find("com.brillmoor.eng.sensor.EngSensorPlugin");
	return plugin && plugin->Call("EngSensorPlugin_getInstance32192836") ? plugin : nullptr;
} catch (const std::exception& error) {
	Log::Error(error.what(), "the sensor plugin");
	return nullptr;
}

bool InsertSamples(const SensorRing& ring) {
	constexpr double NANOSECONDS = 1e9;
	std::array<double, Sensor_Android::SampleCount * MOD> xyzT;
	for (int i = 0; i < Sensor_Android::SampleCount; i++) {
		std::copy_n(&ring.values[i * 3], 3, &xyzT[i * MOD]);
		xyzT[i * MOD + TIME] = double(ring.timeaccuracy[i * 2]) / NANOSECONDS;
	}
	return InsertNewSamples(xyzT, ring.type);
}
} // namespace

bool Sensor_Android::Init() {
	SensorBridge& bridge = PerApp<SensorBridge>();
	if (bridge.plugin) return false;
	bridge.plugin = StartPlugin();
	if (!bridge.plugin) return false;
	for (const SensorRing& ring : bridge.rings)
		if (!bridge.plugin->Call("EngSensorPlugin_hasSensor32192839", ring.name)) return false;

	SensorManager::SetSensorsActive(true);
	bridge.plugin->Call("EngSensorPlugin_setSamplingPeriod32192837", 0);
	for (const SensorRing& ring : bridge.rings)
		bridge.plugin->Call("EngSensorPlugin_startSensorListening32192840", ring.name);
	return true;
}

bool Sensor_Android::Collect() {
	if (!SensorManager::IsSensorsActive()) return false;
	SensorBridge& bridge = PerApp<SensorBridge>();
	ReadSensors(bridge);
	bool isNew = false;
	for (const SensorRing& ring : bridge.rings) isNew |= InsertSamples(ring);
	return isNew && BuildCommonSamples();
}

void Sensor_Android::Quit() {
	SensorManager::SetSensorsActive(false);
	SensorBridge& bridge = PerApp<SensorBridge>();
	if (bridge.plugin) bridge.plugin->Call("EngSensorPlugin_terminate32192838");
	bridge.plugin = nullptr;
}

void Sensor_Android::unregisterListener(std::string_view sensor) {
	if (Plugin* plugin = PerApp<SensorBridge>().plugin)
		plugin->Call("EngSensorPlugin_stopSensorListening32192841", sensor);
}
