// Free lists of short arrays, one per element type. A reused array has the requested length and still holds its
// previous contents.
#pragma once

#include "engine/base/PerApp.h"

#include <algorithm>
#include <utility>
#include <vector>

template<class T> class SmallArrays {
public:
	static std::vector<T> Get(int length) {
		return Take(20, length, [length](const std::vector<T>& array) { return int(array.size()) == length; });
	}
	// May be longer than requested, but never shorter than 10.
	static std::vector<T> GetAtLeast(int length) {
		length = std::max(length, 10);
		return Take(6, length, [length](const std::vector<T>& array) { return int(array.size()) >= length; });
	}
	static void Recycle(std::vector<T>&& array) {
		if (!array.empty()) Held().push_back(std::move(array));
	}
	// Prefills the most common lengths, unless the free list already has entries.
	static void Warmup() {
		constexpr std::pair<int, int> LENGTHS_AND_COUNTS[] = {{2, 40}, {4, 20}, {8, 20}, {10, 10}, {16, 20}, {20, 20}};
		if (!Held().empty()) return;
		for (const auto& [length, count] : LENGTHS_AND_COUNTS)
			for (int i = 0; i < count; ++i) Held().emplace_back(length);
	}

private:
	struct State {
		std::vector<std::vector<T>> held;
	};
	static std::vector<std::vector<T>>& Held() { return PerApp<State>().held; }

	// Takes the newest array that fits. On a miss with a long free list, drops the oldest, so that rare lengths don't
	// pile up.
	template<class Fits> static std::vector<T> Take(size_t kept, int length, Fits fits) {
		auto& held = Held();
		const auto found = std::find_if(held.rbegin(), held.rend(), fits);
		if (found == held.rend()) {
			if (held.size() > kept) held.erase(held.begin());
			return std::vector<T>(length);
		}
		std::vector<T> array = std::move(*found);
		held.erase(std::next(found).base());
		return array;
	}
};
