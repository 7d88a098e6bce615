// What turns the virtual device: mouse, keys, and a pad's own sensors.
#include "engine/base/PerApp.h"
#include "engine/frame/Clock.h"
#include "engine/input/HandMotion.h"
#include "engine/input/InputFeed.h"
#include "engine/input/PadMotion.h"
#include "engine/input/SensorPlugin.h"
#include "engine/input/VirtualDevice.h"

#include <gtest/gtest.h>

#include <algorithm>

namespace {
struct HandsTest : testing::Test {
	~HandsTest() override { DropPerApp(); }

	static void Seconds(float seconds) {
		for (; seconds > 0; seconds -= 0.01f) {
			InputFeed::BeginFrame();
			held = Input::Motion().Turn(0.01f);
		}
	}
	static float OffFrom(float yaw, float pitch) { return AngleBetween(held, HeldDevice(yaw, pitch)); }

	static inline Quat held;
};
}

TEST_F(HandsTest, ACapturedMouseTurnsTheDeviceAndAFreeOneDoesNot) {
	InputFeed::MouseMove({900, 500}, {250, 125});
	Seconds(1);
	EXPECT_LT(OffFrom(0, 0), 0.1f);
	Input::CapturePointer(true);
	InputFeed::MouseMove({900, 500}, {250, 125});
	Seconds(1);
	EXPECT_LT(OffFrom(20, 10), 0.1f);
	InputFeed::MouseMove({900, 500}, {5000, 0});
	Seconds(1);
	EXPECT_LT(OffFrom(45, 10), 0.1f) << "no further than one can look";
	InputFeed::KeyChange(Key::R, true);
	Seconds(1);
	EXPECT_LT(OffFrom(0, 0), 0.1f);
}

TEST_F(HandsTest, KeysTurnItWhileTheyAreHeld) {
	InputFeed::KeyChange(Key::Left, true);
	InputFeed::KeyChange(Key::W, true);
	Seconds(0.2f);
	InputFeed::KeyChange(Key::Left, false);
	InputFeed::KeyChange(Key::W, false);
	Seconds(1);
	EXPECT_LT(OffFrom(-18, 18), 2);
}

TEST(PadMotionTest, APadIsFollowedHoweverItIsHeld) {
	constexpr float DT = 0.004f;
	for (float leaning : {0.0f, 30.0f, 60.0f}) { // degrees that its far edge is raised
		const Vec3 up{0, Cos(leaning * DEG_TO_RAD), -Sin(leaning * DEG_TO_RAD)};
		PadMotion pad;
		Vec3 turned;
		for (int i = 0; i < 250; i++) turned += pad.Feel(up * (-40 * DEG_TO_RAD), up * 9.81f, DT);
		EXPECT_NEAR(turned.x, 40, 0.5f) << "to the right";
		EXPECT_NEAR(turned.y, 0, 0.5f);
		EXPECT_NEAR(turned.z, 0, 0.5f);
	}
}

TEST(PadMotionTest, ItsDriftIsLearntAtRest) {
	constexpr float DT = 0.004f;
	constexpr Vec3 DRIFT{0.01f, -0.02f, 0.015f}, UP{0, 9.81f, 0};
	PadMotion pad;
	for (int i = 0; i < 1000; i++) pad.Feel(DRIFT, UP, DT);
	Vec3 turned;
	for (int i = 0; i < 250 * 60; i++) turned += pad.Feel(DRIFT, UP, DT);
	EXPECT_LT(Length(turned), 0.1f);
	turned = {};
	for (int i = 0; i < 250; i++) turned += pad.Feel(DRIFT + Vec3{0, -0.5f, 0}, UP, DT);
	EXPECT_NEAR(turned.x, 0.5f * RAD_TO_DEG, 0.5f);
}

// The gyroscope's turns, one after the other, lead where the rotation vector says; gravity and field agree with it.
TEST(VirtualDeviceTest, ItsFiveSensorsTellTheSame) {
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
		ASSERT_LT(AngleBetween(integrated, held), 0.5f) << t; // single precision adds up
		const Vec3 v = samples.rotationvector;
		const Quat told{v.x, v.y, v.z, Sqrt(std::max(0.0f, 1 - SquaredLength(v)))};
		ASSERT_LT(AngleBetween(told, held), 0.1f);
		ASSERT_LT(Length(told * samples.gravity - Vec3{0, 0, 9.81f}), 0.02f);
		ASSERT_LT(Length(told * samples.accelerometer - Vec3{0, 0, 9.81f}), 0.03f);
		ASSERT_LT(Length(told * samples.magneticfield - Vec3{0, 22, -42}), 0.1f);
	}
}

TEST(SensorPluginTest, TimesBelongToTheValuesThatWereReadBefore) {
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
