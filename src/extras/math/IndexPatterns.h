// Tests that pick a repeating pattern of items out of a sequence.
#pragma once

#include "math/ExtensionsIntFloatDouble.h"

namespace ExtensionsIntFloatDouble {

inline float ModLerp(int i, int mod) { return mod == 1 ? 0 : float(Mod(i, mod)) / float(mod - 1); }
constexpr bool IsEvenAndNonZero(int num) { return num != 0 && IsEven(num); }
constexpr bool IsOddAndNonZero(int num) { return IsOdd(num); }
constexpr bool IsEvery3rd_First(int num) { return Mod(num, 3) == 0; }
constexpr bool IsEvery3rd_Last(int num) { return Mod(num, 3) == 2; }
constexpr bool IsEvery4th_First(int num) { return Mod(num, 4) == 0; }
constexpr bool IsEvery4th_Last(int num) { return Mod(num, 4) == 3; }

enum class GroupNames { EveryGroup = 1, Every2nd, Every3rd, Every4th }; // higher values are valid too

// Splits a sequence into groups. True for the first `activeCount` items of every n-th group.
constexpr bool RepeatingSteps(int i, int groupSize, GroupNames everyNthGroup, int& outIndexInActiveGroup,
							  int activeCount, int groupStartOffset) {
	outIndexInActiveGroup = 0;
	if (i < 0 || groupSize <= 0) return false;
	if (int(everyNthGroup) < 2) return true;
	if (groupStartOffset < 0) groupStartOffset += groupSize;
	i -= groupSize * groupStartOffset;
	if (i < 0 || i / groupSize % int(everyNthGroup) != 0) return false;
	outIndexInActiveGroup = i % groupSize;
	return outIndexInActiveGroup < activeCount;
}

} // namespace ExtensionsIntFloatDouble
