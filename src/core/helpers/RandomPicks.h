// Random picks from lists. Level content uses the seeded variants; each consumes exactly one draw, even for a list of
// one, so that levels are reproducible.
#pragma once

#include "engine/base/Random.h"
#include "math/ZELMathf.h"
#include "math/random/RandomStates.h"

#include <span>
#include <stdexcept>
#include <vector>

inline int IndexOfPick(size_t count, auto draw) {
	if (count == 0) throw std::out_of_range("Cannot select a random item from an empty list");
	return draw(int(count));
}

// Unseeded. `slotIndex` receives the chosen index.
template<class T> const T& RandomItem(const std::vector<T>& list, int* slotIndex = nullptr) {
	const int index = IndexOfPick(list.size(), [](int count) { return Random::Range(0, count); });
	if (slotIndex) *slotIndex = index;
	return list[index];
}

template<class T> const T& RandomItemGame(const std::vector<T>& list, int* slotIndex = nullptr) {
	const int index = IndexOfPick(list.size(), [](int count) {
		return ZELMathf::Mod(RandomCurrent::generator().RangeInt1024(RandomGenerator::Random_1), count);
	});
	if (slotIndex) *slotIndex = index;
	return list[index];
}

// Uses a draw that the caller has made. Weight i belongs to item i; a draw past the last weight picks item 0.
template<class T>
const T& RandomItemWeighted(const std::vector<T>& list, int randomIndex, std::span<const int> weights,
							int totalWeight) {
	const int index = IndexOfPick(list.size(), [&](int) {
		int rest = ZELMathf::Mod(randomIndex, totalWeight);
		for (size_t i = 0; i < weights.size(); rest -= weights[i++]) {
			if (rest < weights[i]) return int(i);
		}
		return 0;
	});
	return list.at(index);
}
template<class T>
const T& RandomItemWeighted(const std::vector<T>& list, RandomGenerator gen, std::span<const int> weights,
							int totalWeight) {
	return RandomItemWeighted(list, RandomCurrent::generator().RangeInt1024(gen), weights, totalWeight);
}
