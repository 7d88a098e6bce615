#include "input/SensorSamples.h"

#include "engine/base/PerApp.h"
#include "input/KalmanDegAngle.h"

#include <gmock/gmock.h>

#include <random>

using namespace SensorSamples;

namespace {
class SensorSamplesTest : public testing::Test {
protected:
	~SensorSamplesTest() override { DropPerApp(); }

	// Inserts a ring buffer whose values equal their times.
	static bool Insert(SensorType type, std::vector<double> times) {
		std::vector<double> ring;
		for (double time : times) ring.insert(ring.end(), {time, time, time, time});
		return InsertNewSamples(ring, type);
	}
	static std::vector<double> TakeTimes() {
		std::vector<double> times;
		for (const SensorSample& event : sensor_Events()) times.push_back(event.sensorTime);
		FlushSamples();
		return times;
	}
};
} // namespace

TEST_F(SensorSamplesTest, RingsAreReadFromTheirOldestSlotAndOnlyOnce) {
	EXPECT_TRUE(Insert(SensorType::Gyroscope, {5, 6, 2, 3, 4}));
	EXPECT_FALSE(Insert(SensorType::Gyroscope, {5, 6, 2, 3, 4}));
	EXPECT_FALSE(Insert(SensorType::Gravity, {0, 0, 0, 0, 0})) << "never written";
	EXPECT_TRUE(BuildCommonSamples());
	EXPECT_THAT(TakeTimes(), testing::ElementsAre(2, 3, 4, 5, 6));
}

TEST_F(SensorSamplesTest, OnlyNonFiniteSlotsAreSkipped) {
	const std::vector<double> ring{1, 1, 1, 1, NAN, 0, 0, 2, 3, 3, 3, 3, 0, 0, 0, INFINITY, 5, 5, 5, 5};
	EXPECT_TRUE(InsertNewSamples(ring, SensorType::Accelerometer));
	BuildCommonSamples();
	EXPECT_THAT(TakeTimes(), testing::ElementsAre(1, 3, 5));
}

TEST_F(SensorSamplesTest, SensorsMergeInTimeOrder) {
	Insert(SensorType::Gyroscope, {1.000, 1.010, 1.020});
	Insert(SensorType::RotationVector, {1.005});
	Insert(SensorType::Accelerometer, {1.020});
	BuildCommonSamples();
	std::vector<SensorType> types;
	for (const SensorSample& event : sensor_Events()) types.push_back(event.sensorType);
	EXPECT_THAT(types, testing::ElementsAre(SensorType::Gyroscope, SensorType::RotationVector, SensorType::Gyroscope,
											SensorType::Accelerometer, SensorType::Gyroscope));
}

TEST_F(SensorSamplesTest, OverlappingReadsGiveEachEventOnce) {
	std::mt19937 random(7);
	std::vector<double> ring(5, 0), seen;
	int written = 0;
	while (written < 10000) {
		for (int fresh = int(random() % 6); fresh > 0; fresh--) {
			ring[written % 5] = written + 1;
			written++;
		}
		if (!Insert(SensorType::Gyroscope, ring)) continue;
		BuildCommonSamples();
		for (double time : TakeTimes())
			if (seen.empty() || time > seen.back())
				seen.push_back(time);
			else
				EXPECT_EQ(time, seen.back()) << "only the last sample may be repeated";
	}
	ASSERT_EQ(int(seen.size()), written);
	for (int i = 0; i < written; i++) ASSERT_EQ(seen[i], i + 1);
}

TEST(KalmanDegAngleTest, SettlesOnASteadyValue) {
	KalmanDegAngle filter;
	filter.start(0);
	EXPECT_NEAR(filter.getAngle(10, 0, 0.02), 0.00666, 1e-5);

	KalmanDegAngleVector vector;
	EXPECT_EQ(vector.Update({5, -5, 355}, 0.01), Vec3D(5, -5, 355)) << "the first sample is unfiltered";
	for (int i = 0; i < 1'000'000; i++) vector.Update({6, -6, 350}, 0.01);
	EXPECT_LT(Length(vector.Current() - Vec3D(6, -6, 350)), 0.01);

	vector.Setup(0, 0, 0);
	vector.Start({});
	EXPECT_EQ(vector.Update({6, -6, 350}, 0.01), Vec3D(6, -6, 350)) << "without noise the measurement wins";
}
