#include "engine/render/DynamicResolution.h"

#include "engine/base/Math.h"

#include <algorithm>
#include <cmath>
#include <utility>

int DynamicResolution::LinesFor(int windowLines) const { return std::min(windowLines, limit_); }

void DynamicResolution::OpenPage() {
	settling_ = BUILDING + SETTLING;
	frames_ = 0;
	sinceReview_ = 0;
	heaviest_ = 0;
}

void DynamicResolution::AddFrame(int windowLines, double seconds, double budget) {
	constexpr int STEP = 60;                               // lines
	constexpr double QUICK_REVIEW = 0.5, SLOW_REVIEW = 12; // seconds
	// The gap between these two keeps it from flickering between two sizes.
	constexpr double AIMED_LOAD = 0.9, MAX_LOAD = 1.05;
	constexpr double DISTURBED_LOAD = 1.6; // a flight alone hardly jumps that high: it is loading, or another program

	if (std::exchange(windowLines_, windowLines) != windowLines) OpenPage();
	const double elapsed = std::max(seconds, budget);
	settling_ -= elapsed;
	if (settling_ > SETTLING) return; // the first frames of a page also build it
	sinceReview_ += elapsed;

	loads_[frames_++] = seconds / budget;
	if (frames_ < loads_.size()) return;
	frames_ = 0;
	const auto median = loads_.begin() + loads_.size() / 2; // a hitch of a few frames doesn't change it
	std::ranges::nth_element(loads_, median);
	heaviest_ = std::max(heaviest_, *median);
	const int lines = LinesFor(windowLines);
	const int affordable = ToInt(lines * std::sqrt(AIMED_LOAD / heaviest_) / STEP) * STEP;
	const bool isTooSlow = heaviest_ > MAX_LOAD;
	const bool isSettling = settling_ > 0;
	const bool canRise = affordable > lines;
	// Rise only after an unbroken stretch with room for more lines: a batch without room starts it anew.
	if (canRise && !isTooSlow && sinceReview_ < (isSettling ? QUICK_REVIEW : SLOW_REVIEW)) return;

	if (isTooSlow || canRise) limit_ = std::max(affordable, MIN_LINES);
	if (LinesFor(windowLines) > lines && !isSettling) settling_ = SETTLING; // the other steps follow quickly
	if (heaviest_ > DISTURBED_LOAD) settling_ = SETTLING;                   // it may end as suddenly
	sinceReview_ = 0;
	heaviest_ = 0;
}
