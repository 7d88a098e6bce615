#include "input/SensorManager.h"

#include "engine/base/PerApp.h"
#include "engine/objects/Guard.h"
#include "input/SensorCalibration.h"
#include "input/SensorSamples.h"
#include "input/Sensor_Android.h"

#include <algorithm>
#include <memory>
#include <optional>

using namespace SensorSamples;

namespace {
struct Hub {
	std::unique_ptr<SensorManager::AvgSamples> current;
	bool isActive = false;
	int firstSampleCounter = 0;
	double maxSqrMagnitude = 0;
};

// Seconds since the sensor's previous event. Empty for the first event, for a duplicate, and after a long gap.
std::optional<double> SecondsSincePrevious(const SensorSample& sample) {
	constexpr double MAX_GAP = 10;
	const double seconds = sample.sensorTime - Previous(sample.sensorType).sensorTime;
	Previous(sample.sensorType) = sample;
	return seconds > 0 && seconds <= MAX_GAP ? std::optional(seconds) : std::nullopt;
}
} // namespace

namespace Sensor_Acc {
static void sample_Acceleration(const SensorSample& sample) {
	constexpr double MAX_INTERVAL = 3;
	const SensorSample previous = Previous(sample.sensorType);
	const double interval = sample.sensorTime - previous.sensorTime;
	double& shaking = PerApp<Hub>().maxSqrMagnitude;
	if (interval > 0 && interval < MAX_INTERVAL)
		shaking = std::max(shaking, SquaredLength(sample.vecValue - previous.vecValue) * interval);
	if (const auto seconds = SecondsSincePrevious(sample))
		SensorManager::current()->S1_rawAcceleration_Kalman.Update(
			SensorCalibration::AccelerometerCompensation(sample.vecValue), *seconds);
}
} // namespace Sensor_Acc

namespace Sensor_Gyro {
static void storeRawAvg_Gyro(const SensorSample& sample) {
	const auto seconds = SecondsSincePrevious(sample);
	if (!seconds) return;
	SensorManager::AvgSamples& samples = *SensorManager::current();
	SensorFusion::updateOrientation(samples.gyroRaw, SensorCalibration::DriftCompensation(sample.vecValue), *seconds);
	if (samples.S2_lastRotVecRot.IsValid())
		SensorFusion::fusionWithDeviceRotationVector(samples.gyroRaw, samples.S2_lastRotVecRot);
}
} // namespace Sensor_Gyro

namespace Sensor_RotVec {
static void storeRawAvg_RotVec(const SensorSample& sample) {
	if (SecondsSincePrevious(sample))
		SensorManager::current()->S2_lastRotVecRot = Sensor_RotVec::calcAttitude(sample.vecValue);
}
} // namespace Sensor_RotVec

namespace {
void Handle(const SensorSample& event) {
	switch (event.sensorType) {
	case SensorType::Accelerometer: return Sensor_Acc::sample_Acceleration(event);
	case SensorType::Gyroscope: return Sensor_Gyro::storeRawAvg_Gyro(event);
	case SensorType::RotationVector: return Sensor_RotVec::storeRawAvg_RotVec(event);
	default: return; // the rotation vector already includes gravity and the magnetic field
	}
}

// Initializes the fused rotation from the rotation vector, once that sensor has settled.
void ProcessFirstEverSample() {
	constexpr int firstSamplesNeeded = 50;
	int& counter = PerApp<Hub>().firstSampleCounter;
	if (counter > firstSamplesNeeded) return;
	for (const SensorSample& event : sensor_Events()) {
		if (event.sensorType != SensorType::RotationVector || event.sensorTime <= 0 || event.vecValue == Vec3D())
			continue;
		if (++counter != firstSamplesNeeded) continue;
		const QuaternionD attitude = Sensor_RotVec::calcAttitude(event.vecValue);
		if (!attitude.IsValid()) {
			counter--;
			continue;
		}
		Previous(SensorType::RotationVector) = event;
		SensorManager::current()->S2_lastRotVecRot = attitude;
		SensorManager::current()->gyroRaw.SetOrientation(attitude);
	}
}
} // namespace

void SensorManager::Init() {
	if (IsInitialized()) return;
	PerApp<Hub>().current = std::make_unique<AvgSamples>();
	Sensor_Android::Init();
}

void SensorManager::Quit() {
	if (!IsInitialized()) return;
	PerApp<Hub>().current.reset();
	Sensor_Android::Quit();
}

bool SensorManager::Collect() {
	if (!IsInitialized()) return false;
	if (!Sensor_Android::Collect()) return false;
	Guarded("sensors", [] { // a failure drops this frame's events
		ProcessFirstEverSample();
		PerApp<Hub>().maxSqrMagnitude = 0;
		SensorFusion::start_Orientation();
		for (const SensorSample& event : sensor_Events()) Handle(event);
		SensorFusion::end_Orientation();
	});
	FlushSamples();
	return true;
}

SensorManager::AvgSamples* SensorManager::current() { return PerApp<Hub>().current.get(); }
bool SensorManager::IsInitialized() { return current() != nullptr; }
bool SensorManager::IsSensorsActive() { return PerApp<Hub>().isActive; }
void SensorManager::SetSensorsActive(bool active) { PerApp<Hub>().isActive = active; }
QuaternionD SensorManager::currentGameGyro() { return current()->gyroRaw.gyroRotFusion2DeviceAtt; }
double Sensor_Acc::LastSpeedSqr() { return PerApp<Hub>().maxSqrMagnitude; }

namespace {
constexpr int GoodRates[] = {30, 45, 60, 80, 100, 120};
constexpr int RATES = std::size(GoodRates);
} // namespace

int SensorManager::ConvertSliderUV2GyroRate(float slider) {
	constexpr float STEP = 1 / 6.0f, OFFSET = 1 / 12.0f;
	return GoodRates[std::clamp(ToInt(std::floor(Clamp01(slider) / STEP + OFFSET)), 0, RATES - 1)];
}

float SensorManager::ConvertGyroRate2SliderUV(int rate) {
	const int* above = std::upper_bound(std::begin(GoodRates), std::end(GoodRates), ClampedRateValue(rate));
	return float(above - std::begin(GoodRates) - 1) / (RATES - 1);
}
