#include "engine/render/DynamicResolution.h"

#include "engine/base/Math.h"

#include <algorithm>
#include <cmath>

int DynamicResolution::LinesFor(int windowLines) const { return std::min(windowLines, limit_); }

void DynamicResolution::AddFrame(int windowLines, double load) {
	constexpr int STEP = 60;           // lines
	constexpr int BATCHES_TO_RISE = 3; // so that a short lull doesn't raise the resolution
	// The gap between these two keeps it from flickering between two sizes.
	constexpr double AIMED_LOAD = 0.9, MAX_LOAD = 1.05;

	loads_[frames_++] = load;
	if (frames_ < loads_.size()) return;
	frames_ = 0;
	const auto median = loads_.begin() + loads_.size() / 2; // a hitch of a few frames doesn't change it
	std::ranges::nth_element(loads_, median);
	heaviest_ = std::max(heaviest_, *median);
	const bool isTooSlow = heaviest_ > MAX_LOAD;
	if (++batches_ < BATCHES_TO_RISE && !isTooSlow) return;

	const int lines = LinesFor(windowLines);
	const int affordable = ToInt(lines * std::sqrt(AIMED_LOAD / heaviest_) / STEP) * STEP;
	if (isTooSlow || affordable > lines) limit_ = std::max(affordable, MIN_LINES);
	batches_ = 0;
	heaviest_ = 0;
}
