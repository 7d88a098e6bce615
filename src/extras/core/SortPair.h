// Puts two values in order.
#pragma once

#include "engine/base/Math.h"

#include <utility>

namespace HelperFuncs {
template<class T> void Sort(T& min, T& max) {
	if (max < min) std::swap(min, max);
}
template<class T> void SortInversed(T& max, T& min) { Sort(min, max); }
inline void Sort(Vec2& min, Vec2& max) { // per axis
	Sort(min.x, max.x);
	Sort(min.y, max.y);
}
} // namespace HelperFuncs
