#include "math/random/RandomStates.h"

#include "engine/base/PerApp.h"
#include "engine/frame/Clock.h"
#include "math/ExtensionsIntFloatDouble.h"

namespace {
struct StoredFloats {
	std::array<float, 100> values{};
	float& operator[](int index) { return values[ZELMathf::Mod(index, int(values.size()))]; }
};
struct AllStates : RecyclableRandomStates {};
struct Current {
	std::shared_ptr<RecyclableRandomStates> generator = std::make_shared<RecyclableRandomStates>();
};
} // namespace

RecyclableRandomStates::RecyclableRandomStates() {
	for (size_t i = 0; i < generators.size(); i++) generators[i].initSeed(int(i));
}

void RecyclableRandomStates::InitSeedToRandom() {
	for (size_t i = 0; i < generators.size(); i++) {
		const float now = float(Clock::Now()) * 157873.34f;
		generators[i].initSeed(int(uint32_t(ToInt(std::floor(now))) + uint32_t(i))); // wraps after some hours
	}
}

Vec3 RecyclableRandomStates::Vector3_01(RandomGenerator genID) {
	const float x = Float01(genID), y = Float01(genID), z = Float01(genID);
	return {x, y, z};
}

Vec3 RecyclableRandomStates::Vector3_11(RandomGenerator genID) {
	const float x = Float11(genID), y = Float11(genID), z = Float11(genID);
	return {x, y, z};
}

float RecyclableRandomStates::RangeQuantizedSpacing(RandomGenerator genID, float min_inclusive, float max_inclusive,
													float stepSize) {
	const int64_t drawn = nextUInt32(genID);
	const int64_t steps = ToInt(std::ceil((max_inclusive - min_inclusive) / stepSize));
	if (steps <= 0) return min_inclusive;
	return Lerp(min_inclusive, max_inclusive, float(drawn % (steps + 1)) / float(steps));
}

float RecyclableRandomStates::RangeQuantizedFitted(RandomGenerator genID, float min_inclusive, float max_inclusive,
												   float valueSizeSteps) {
	const int64_t drawn = nextUInt32(genID);
	const float low = ExtensionsIntFloatDouble::QuantizeCeil(min_inclusive, valueSizeSteps);
	const float high = ExtensionsIntFloatDouble::QuantizeFloor(max_inclusive, valueSizeSteps);
	const int64_t steps = ToInt(std::nearbyint((high - low) / valueSizeSteps));
	return steps < 0 ? min_inclusive : low + float(drawn % (steps + 1)) * valueSizeSteps;
}

float RecyclableRandomStates::Float01_Quantized(RandomGenerator genID, int stepCount) {
	const float drawn = Float01(genID);
	return stepCount < 2 ? 0 : Clamp01(std::floor(float(stepCount) * drawn) / float(stepCount - 1));
}

float RecyclableRandomStates::Float01_Quantized_Centered(RandomGenerator genID, int stepCount) {
	const float cell = 1 / float(std::max(stepCount, 1));
	return cell * 0.5f + Float01_Quantized(genID, stepCount) * (1 - cell);
}

bool RecyclableRandomStates::Probability(RandomGenerator genID, float percentageOfSuccess100) {
	return Range(genID, 0.0f, 99.999f) < percentageOfSuccess100;
}

void RecyclableRandomStates::StoreFloatRange(RandomGenerator genID, float minInclusive, float maxInclusive, int count) {
	for (int i = 0; i < count; i++) PerApp<StoredFloats>()[i] = Range(genID, minInclusive, maxInclusive);
}

float RecyclableRandomStates::StoredFloat(int index) { return PerApp<StoredFloats>()[index]; }

RecyclableRandomStates& StaticRandoms::allStates() { return PerApp<AllStates>(); }

RecyclableRandomStates& RandomCurrent::generator() { return *PerApp<Current>().generator; }

void RandomCurrent::SetGenerator(std::shared_ptr<RecyclableRandomStates> states) {
	PerApp<Current>().generator = std::move(states);
}
