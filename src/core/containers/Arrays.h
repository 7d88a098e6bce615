// Resizes reusable buffers. Callers keep their vectors between uses, so memory is allocated only when a buffer has to
// grow. Each function returns whether the length changed.
#pragma once

#include <algorithm>
#include <vector>

namespace Arrays {
// Resets the contents if the length changes, and keeps them otherwise.
template<class T> bool ResizeArray_Discard(std::vector<T>& array, int newSize) {
	if (int(array.size()) == newSize) return false;
	array.assign(newSize, T());
	return true;
}

template<class T> bool ResizeArray_Keep(std::vector<T>& array, int newSize) {
	if (int(array.size()) == newSize) return false;
	array.resize(newSize);
	return true;
}

// The _Capacity forms only ever grow.
template<class T> bool ResizeArray_Discard_Capacity(std::vector<T>& array, int newSize) {
	return ResizeArray_Discard(array, std::max(int(array.size()), newSize));
}

template<class T> bool ResizeArray_Keep_Capacity(std::vector<T>& array, int newSize) {
	return ResizeArray_Keep(array, std::max(int(array.size()), newSize));
}

// The smallest multiple of the step that exceeds `need`: 40 in steps of 40 gives 80, leaving room for one more.
constexpr int GrownCapacity(int need, int growStepSize) { return growStepSize * (need / growStepSize + 1); }

template<class T> bool ResizeArray_Discard_Capacity(std::vector<T>& array, int newSize, int growStepSize) {
	return ResizeArray_Discard_Capacity(array, GrownCapacity(newSize, growStepSize));
}

template<class T> bool ResizeArray_Discard_Clear(std::vector<T>& array, int newSize) {
	const bool changed = int(array.size()) != newSize;
	array.assign(newSize, T());
	return changed;
}

template<class T> void ResizeArray_AppendTo(std::vector<T>& array, const std::vector<T>& from) {
	const size_t count = from.size(); // `from` may be the same array
	array.reserve(array.size() + count);
	for (size_t i = 0; i < count; ++i) array.push_back(from[i]);
}

// An empty source stands for null: the first form ignores it, the second clears the target.
template<class T> void ResizeArray_CloneTo_DoNotNull(std::vector<T>& array, const std::vector<T>& from) {
	if (!from.empty()) array = from;
}
template<class T> void ResizeArray_CloneTo_NullIfNull(std::vector<T>& array, const std::vector<T>& from) {
	array = from;
}
} // namespace Arrays
