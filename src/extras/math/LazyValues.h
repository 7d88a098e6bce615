#pragma once

#include "engine/base/Math.h"

#include <optional>

namespace LazyValues {
// A random vector that jumps to a new value at regular intervals of real time.
class LazyVector3 {
public:
	Vec3 GetValue();
	void createNewRandom();

	float interval = 0.3f; // seconds; with 0, every call draws a new value
	float vecRadius = 1;   // each component lies in -vecRadius..vecRadius

private:
	float lazyTimer = 0;
	std::optional<double> lastRealTimeSinceStartup; // nullopt before the first call
	Vec3 curValue;
};

inline LazyVector3 GetLazyVector3() { return {}; }
} // namespace LazyValues
