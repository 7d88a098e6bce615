#pragma once

#include "engine/base/Math.h"
#include "math/random/MotherState.h"

#include <array>
#include <memory>

// Each purpose has its own random stream, so that a change to the enemies doesn't change the walls.
enum class RandomGenerator {
	Walls_1st,
	Walls_2nd,
	Enemy_1st,
	Enemy_2nd,
	Item_1st,
	Item_2nd,
	Turns_1st,
	Turns_2nd,
	Visual_1st,
	Visual_2nd,
	Boss_Move_1,
	Boss_Attack_1,
	Random_1,
	Last // the count
};

// The random streams of one game mode. The same seeds must always give the same level, so neither the number of draws
// that a function takes nor its rounding may change. Unless stated, a call takes one draw and ranges are inclusive.
class RecyclableRandomStates {
public:
	RecyclableRandomStates(); // each stream is seeded with its number

	MotherState& operator[](RandomGenerator genID) { return generators[size_t(genID)]; }
	void InitSeed(RandomGenerator genID, int seed) { (*this)[genID].initSeed(seed); }
	void InitSeedToRandom(); // from the clock
	uint32_t nextUInt32(RandomGenerator genID) { return (*this)[genID].NextUInt32(); }

	float Range(RandomGenerator genID, float min_inclusive, float max_inclusive) {
		const float width = max_inclusive - min_inclusive;
		return float(min_inclusive + width * NextFraction(genID));
	}
	int Range(RandomGenerator genID, int min_inclusive, int max_inclusive) { // an empty range gives min
		const int64_t drawn = nextUInt32(genID);
		const int64_t count = int64_t(max_inclusive) - min_inclusive + 1;
		return count == 0 ? min_inclusive : int(min_inclusive + drawn % count);
	}
	float Range01(RandomGenerator genID) { return Float01(genID); }
	float Float01(RandomGenerator genID) { return float(NextFraction(genID)); }
	float Float11(RandomGenerator genID) { return 2 * Float01(genID) - 1; }
	Vec3 Vector3_11(RandomGenerator genID); // three draws

	int RangeInt1024(RandomGenerator genID) { return int(nextUInt32(genID) % 1025); } // 0..1024

	// A multiple of `valueSizeSteps` between the bounds; the minimum if there is none.
	float RangeQuantizedFitted(RandomGenerator genID, float min_inclusive, float max_inclusive, float valueSizeSteps);

	// One of `stepCount` values evenly spaced over 0..1, or the center of one of as many cells.
	float Float01_Quantized(RandomGenerator genID, int stepCount);
	float Float01_Quantized_Centered(RandomGenerator genID, int stepCount);

	// True in `TrueProb` + 1 of 100 cases.
	bool Bool(RandomGenerator genID, int TrueProb) { return int(nextUInt32(genID) % 100) <= TrueProb; }
	bool Probability(RandomGenerator genID, float percentageOfSuccess100);

	// Stores `count` draws in a global ring of 100 values.
	void StoreFloatRange(RandomGenerator genID, float minInclusive, float maxInclusive, int count);

	// --- Not called by the game

	Vec3 Vector3_01(RandomGenerator genID); // three draws

	// Divides the range into equal steps of at most `stepSize`, and gives one of their ends; the minimum for an empty
	// range.
	float RangeQuantizedSpacing(RandomGenerator genID, float min_inclusive, float max_inclusive, float stepSize);
	float Sign(RandomGenerator genID, int PositiveProb) { return Bool(genID, PositiveProb) ? 1 : -1; }
	static float StoredFloat(int index); // from the ring of StoreFloatRange

private:
	double NextFraction(RandomGenerator genID) { return nextUInt32(genID) / 4294967295.0; }

	std::array<MotherState, size_t(RandomGenerator::Last)> generators;
};

// Streams for effects, never reset while the app runs.
namespace StaticRandoms {
RecyclableRandomStates& allStates();

inline float Range(RandomGenerator genID, float min, float max) { return allStates().Range(genID, min, max); }

// --- Not called by the game

inline MotherState& Gen(RandomGenerator genID) { return allStates()[genID]; }
inline void InitSeed(RandomGenerator genID, int seed) { allStates().InitSeed(genID, seed); }
inline uint32_t nextUInt32(RandomGenerator genID) { return allStates().nextUInt32(genID); }
inline int Range(RandomGenerator genID, int min, int max) { return allStates().Range(genID, min, max); }
inline float Sign(RandomGenerator genID, int PositiveProb) { return allStates().Sign(genID, PositiveProb); }
inline bool Bool(RandomGenerator genID, int TrueProb) { return allStates().Bool(genID, TrueProb); }
inline float Float01(RandomGenerator genID) { return allStates().Float01(genID); }
inline float Float01_Quantized(RandomGenerator genID, int steps) { return allStates().Float01_Quantized(genID, steps); }
} // namespace StaticRandoms

// The streams of the mode that is building the tunnel. Random picks of list items, visuals and colors use them.
namespace RandomCurrent {
RecyclableRandomStates& generator(); // a default set until the first mode starts
void SetGenerator(std::shared_ptr<RecyclableRandomStates> states);
} // namespace RandomCurrent
