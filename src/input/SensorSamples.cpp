#include "input/SensorSamples.h"

#include "engine/base/PerApp.h"

#include <algorithm>
#include <array>

namespace SensorSamples {
namespace {
constexpr int SENSORS = int(SensorType::Last);

struct SampleLists {
	std::array<std::vector<SensorSample>, SENSORS> sensors;
	std::vector<SensorSample> events;
	std::array<SensorSample, SENSORS> previous;

	SampleLists() {
		constexpr int CAPACITY = 240;
		events.reserve(CAPACITY);
		for (auto& samples : sensors) samples.reserve(CAPACITY);
	}
};

int OldestSlot(std::span<const double> xyzT) {
	int oldest = 0;
	double earliest = INFINITY;
	for (int slot = 0; slot < int(xyzT.size()) / MOD; slot++) {
		const double time = xyzT[slot * MOD + TIME];
		if (!std::isfinite(time) || time >= earliest) continue;
		earliest = time;
		oldest = slot;
	}
	return oldest;
}
} // namespace

std::vector<SensorSample>& sensor_Events() { return PerApp<SampleLists>().events; }
void FlushSamples() { sensor_Events().clear(); }
SensorSample& Previous(SensorType type) { return PerApp<SampleLists>().previous[int(type)]; }

bool InsertNewSamples(std::span<const double> xyzT, SensorType type) {
	std::vector<SensorSample>& samples = PerApp<SampleLists>().sensors[int(type)];
	const int slots = int(xyzT.size()) / MOD, oldest = OldestSlot(xyzT);
	double lastTime = samples.empty() ? 0 : samples.back().sensorTime;
	bool isNew = false;
	for (int i = 0; i < slots; i++) {
		const double* slot = &xyzT[(oldest + i) % slots * MOD];
		if (!std::isfinite(slot[TIME]) || slot[TIME] <= lastTime) continue; // already seen, or never written
		lastTime = slot[TIME];
		const Vec3D value{slot[X], slot[Y], slot[Z]};
		if (!IsFinite(value)) continue;
		samples.push_back({type, lastTime, value});
		isNew = true;
	}
	if (samples.size() > OVERFLOW_SAMPLE_COUNT) samples.erase(samples.begin(), samples.end() - OVERFLOW_SAMPLE_COUNT);
	return isNew;
}

bool BuildCommonSamples() {
	SampleLists& lists = PerApp<SampleLists>();
	const auto before = lists.events.size();
	for (std::vector<SensorSample>& samples : lists.sensors) {
		for (const SensorSample& sample : samples) {
			const auto later =
				std::upper_bound(lists.events.begin(), lists.events.end(), sample.sensorTime,
								 [](double time, const SensorSample& event) { return time < event.sensorTime; });
			lists.events.insert(later, sample);
		}
		if (samples.size() > 1) samples.erase(samples.begin(), samples.end() - 1);
	}
	return lists.events.size() > before;
}
} // namespace SensorSamples
