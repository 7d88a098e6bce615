// Gives a reused buffer a wanted length. Callers keep their vectors across uses and ask again each time, so that
// memory is allocated only when a buffer really has to grow. The results say whether the length changed.
#pragma once

#include <algorithm>
#include <vector>

namespace Arrays {
// A buffer of another length is filled with default values; one of the same length keeps its contents.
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

// The smallest multiple of the step above the need: a need of 40 in steps of 40 gives 80, so that there is always
// room for one more.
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

// Copies that tell an empty source, which stands for none, from the others: the first form then keeps what is there.
template<class T> void ResizeArray_CloneTo_DoNotNull(std::vector<T>& array, const std::vector<T>& from) {
	if (!from.empty()) array = from;
}
template<class T> void ResizeArray_CloneTo_NullIfNull(std::vector<T>& array, const std::vector<T>& from) {
	array = from;
}
}
