// Free lists of short arrays, one for each element type. What comes back has the length that was asked for, and the
// contents that its last user left.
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
	// May be longer than asked for, but never shorter than 10.
	static std::vector<T> GetAtLeast(int length) {
		length = std::max(length, 10);
		return Take(6, length, [length](const std::vector<T>& array) { return int(array.size()) >= length; });
	}
	static void Recycle(std::vector<T>&& array) {
		if (!array.empty()) Held().push_back(std::move(array));
	}
	// Of the lengths that the game asks for most; nothing once any are there.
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

	// The newest that fits. When none does and many are held, the oldest goes, so that odd lengths don't pile up.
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
