// Sorts by ascending CompareValue(). The order of equally distant hits decides what a shot does, and depends on this
// exact algorithm: don't replace it with std::sort.
#pragma once

#include <utility>
#include <vector>

template<class T> void QuickSort(std::vector<T>& keys, int left, int right) {
	const auto orderPair = [&](int a, int b) {
		if (keys[a].CompareValue() - keys[b].CompareValue() > 0) std::swap(keys[a], keys[b]);
	};
	while (left < right) {
		const int mid = left + ((right - left) >> 1);
		orderPair(left, mid);
		orderPair(left, right);
		orderPair(mid, right);
		const float pivot = keys[mid].CompareValue();

		int i = left, j = right;
		do {
			while (keys[i].CompareValue() - pivot < 0) ++i;
			while (pivot - keys[j].CompareValue() < 0) --j;
			if (j < i) break;
			if (i < j) std::swap(keys[i], keys[j]);
			++i;
			--j;
		} while (i <= j);

		// Recurse into the smaller partition and loop on the larger one.
		if (j - left <= right - i) {
			if (left < j) QuickSort(keys, left, j);
			left = i;
		} else {
			if (i < right) QuickSort(keys, i, right);
			right = j;
		}
	}
}

template<class T> void QuickSort(std::vector<T>& keys) { QuickSort(keys, 0, int(keys.size()) - 1); }
