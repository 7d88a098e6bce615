#pragma once

#include <array>
#include <cstddef>
#include <limits>

// Chooses how many lines of a window's height are drawn where each pixel costs CPU time: as many as the frame rate
// allows. The cost of a frame is estimated from its pixels alone. Part of it doesn't depend on them, so the resolution
// never rises too far, but falls in several steps.
class DynamicResolution {
public:
	static constexpr int MIN_LINES = 540;

	int LinesFor(int windowLines) const; // all of them until AddFrame has seen that this is too slow
	// Counts a frame that took `load` times as long as the frame rate allows.
	void AddFrame(int windowLines, double load);

private:
	int limit_ = std::numeric_limits<int>::max();
	std::array<double, 10> loads_{}; // of the current batch
	size_t frames_ = 0;              // in that batch
	int batches_ = 0;                // since the limit was last reviewed
	double heaviest_ = 0;            // the highest typical load in those batches
};
