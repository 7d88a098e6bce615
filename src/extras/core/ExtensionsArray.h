// Conversions between array types.
#pragma once

#include "engine/base/Math.h"

#include <span>
#include <vector>

namespace ExtensionsArray {
inline std::vector<Vec2> ToArrayXY(std::span<const Vec3> points) {
	std::vector<Vec2> flat;
	for (const Vec3 point : points) flat.push_back({point.x, point.y});
	return flat;
}
constexpr Vec3 ToVector3(std::span<const float> values) { // missing components are 0
	const auto component = [&](size_t i) { return i < values.size() ? values[i] : 0; };
	return {component(0), component(1), component(2)};
}
inline std::vector<uint16_t> ToUSHORT(std::span<const int> numbers) { return {numbers.begin(), numbers.end()}; }
} // namespace ExtensionsArray
