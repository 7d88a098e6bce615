#include "engine/input/VirtualDevice.h"

#include "engine/base/PerApp.h"
#include "engine/frame/Clock.h"
#include "engine/input/MotionSource.h"
#include "engine/input/SensorPlugin.h"

#include <gtest/gtest.h>

#include <algorithm>

// The integrated gyroscope matches the rotation vector, and gravity and the magnetic field agree with both.
TEST(VirtualDeviceTest, AllFiveSensorsAgree) {
	constexpr float DT = 0.01f;
	VirtualDevice device(Vec3{});
	Quat integrated = HeldDevice(0, 0);
	device.Measure(integrated, DT);
	for (int i = 1; i <= 1000; i++) {
		const float t = float(i) * DT;
		const Quat held = HeldDevice(170 * Sin(t), 85 * Sin(2.3f * t), 100 * Sin(1.7f * t));
		const VirtualDevice::Samples samples = device.Measure(held, DT);
		const float speed = Length(samples.gyroscope);
		integrated = integrated * AngleAxis(speed * DT * RAD_TO_DEG, samples.gyroscope);
		ASSERT_LT(AngleBetween(integrated, held), 0.5f) << t; // rounding errors accumulate
		const Vec3 v = samples.rotationvector;
		const Quat reported{v.x, v.y, v.z, Sqrt(std::max(0.0f, 1 - SquaredLength(v)))};
		ASSERT_LT(AngleBetween(reported, held), 0.1f);
		ASSERT_LT(Length(reported * samples.gravity - Vec3{0, 0, 9.81f}), 0.02f);
		ASSERT_LT(Length(reported * samples.accelerometer - Vec3{0, 0, 9.81f}), 0.03f);
		ASSERT_LT(Length(reported * samples.magneticfield - Vec3{0, 22, -42}), 0.1f);
	}
}

TEST(SensorPluginTest, TimestampsMatchTheValuesReadBefore) {
	SensorPlugin plugin;
	plugin.Call("EngSensorPlugin_startSensorListening32192840", std::string_view("gyroscope"));
	const auto newest = [&] {
		const auto times = std::get<std::span<const int64_t>>(plugin.Arrays("GetAllTimes")[2]);
		return *std::max_element(times.begin(), times.end());
	};
	Clock::Step(0.02);
	plugin.Arrays("GetAllSamples");
	const int64_t read = newest();
	EXPECT_GT(read, 0);
	Clock::Step(0.02);
	EXPECT_EQ(newest(), read);
	plugin.Arrays("GetAllSamples");
	EXPECT_EQ(newest(), read + 20'000'000);
	DropPerApp();
}
