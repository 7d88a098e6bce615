// Vector helpers: safe and wrapping access, trimming, and stepwise growth.
#pragma once

#include "core/containers/Arrays.h"
#include "math/ZELMathf.h"

#include <random>
#include <span>

namespace ExtensionsList {

// The index wraps around: -1 is the last element. An empty list yields the default value.
template<class T> T GetModIndex(const std::vector<T>& list, int index) {
	return list.empty() ? T() : list[ZELMathf::Mod(index, int(list.size()))];
}

// --- Not called by the game

// For these readers, a missing element yields the default value.
template<class T> T FirstOrNull(const std::vector<T>& list) { return list.empty() ? T() : list.front(); }
template<class T> T LastOrValue(const std::vector<T>& list, T failValue) {
	return list.empty() ? failValue : list.back();
}
template<class T> T LastOrNull(const std::vector<T>& list) { return LastOrValue(list, T()); }
// 0 is the last element.
template<class T> T GetFromBack(const std::vector<T>& list, int index) {
	return index < 0 ? T() : list.at(list.size() - 1 - index);
}
template<class T> T GetIndexClampped(const std::vector<T>& list, int index) {
	return list.empty() ? T() : list[ZELMathf::Clamp(index, 0, int(list.size()) - 1)];
}
inline int CalcSum(std::span<const int> numbers) {
	int sum = 0;
	for (const int number : numbers) sum += number;
	return sum;
}

// Grows in whole steps, so that a list that is refilled every frame soon stops reallocating.
template<class T> void EnsureCapacity(std::vector<T>& list, int capacity, int minGrowSize = 20) {
	if (int(list.capacity()) < capacity) list.reserve(Arrays::GrownCapacity(capacity, minGrowSize));
}
template<class T> void Append(std::vector<T>& list, const std::vector<T>& from) {
	EnsureCapacity(list, int(list.size() + from.size()));
	Arrays::ResizeArray_AppendTo(list, from);
}
template<class T> bool TryAdd(std::vector<T>& list, const T& value) {
	if (std::find(list.begin(), list.end(), value) != list.end()) return false;
	list.push_back(value);
	return true;
}
// Appends if the index is past the end.
template<class T> void InsertAfter(std::vector<T>& list, int index, const T& value) {
	list.insert(index < int(list.size()) ? list.begin() + index + 1 : list.end(), value);
}

// Pads with default values up to `count`; never shrinks.
template<class T> void FillUp(std::vector<T>& list, int count) {
	if (int(list.size()) < count) list.resize(count);
}

// Repeats the first `size` elements over the rest. A tail too short for a whole block is left unchanged.
template<class T> void FillUpWithDuplicates(std::span<T> array, int size) {
	for (size_t at = size; at + size <= array.size(); at += size) std::copy_n(array.begin(), size, array.begin() + at);
}

template<class T> bool RemoveLast(std::vector<T>& list) {
	if (list.empty()) return false;
	list.pop_back();
	return true;
}
template<class T> void TryRemoveAt(std::vector<T>& list, int index) {
	if (index >= 0 && index < int(list.size())) list.erase(list.begin() + index);
}
template<class T> void RemoveAtFromBack(std::vector<T>& list, int index) { // 0 is the last element
	TryRemoveAt(list, int(list.size()) - 1 - index);
}
template<class T> void RemoveFromIndex(std::vector<T>& list, int index_inclusive) {
	if (index_inclusive < int(list.size())) list.resize(std::max(index_inclusive, 0));
}
// Removes [startIndex, endIndex).
template<class T> void TryRemoveRange(std::vector<T>& list, int startIndex, int endIndex) {
	const int start = std::max(startIndex, 0);
	const int end = std::min(endIndex, int(list.size()));
	if (start < end) list.erase(list.begin() + start, list.begin() + end);
}
// Keeps [startIndex, endIndex); the bounds may come in either order.
template<class T> void KeepRange(std::vector<T>& list, int startIndex, int endIndex) {
	RemoveFromIndex(list, std::max(startIndex, endIndex));
	TryRemoveRange(list, 0, std::min(startIndex, endIndex));
}
template<class T> void KeepLast(std::vector<T>& list, int entryCount) {
	TryRemoveRange(list, 0, int(list.size()) - entryCount);
}

// Rotates by `amount` positions towards the end.
template<class T> void RollElements(std::vector<T>& list, int amount) {
	std::rotate(list.begin(), list.end() - ZELMathf::Mod(amount, int(list.size())), list.end());
}
// Not reproducible: never use it for seeded content.
template<class T> void Shuffle(std::vector<T>& list) {
	std::shuffle(list.begin(), list.end(), std::mt19937(std::random_device()()));
}
// Keeps the first of equal elements, and calls `removed` for each of the others.
template<class T, class Equal, class Removed>
void RemoveDuplicates(std::vector<T>& list, Equal equal, Removed removed) {
	for (int i = int(list.size()) - 1; i > 0; --i) {
		const auto end = list.begin() + i;
		if (std::none_of(list.begin(), end, [&](const T& earlier) { return equal(*end, earlier); })) continue;
		removed(*end);
		list.erase(end);
	}
}
template<class T> void RemoveDuplicates(std::vector<T>& list) {
	RemoveDuplicates(list, std::equal_to<T>(), [](const T&) {});
}

} // namespace ExtensionsList
