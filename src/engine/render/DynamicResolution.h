#pragma once

#include <array>
#include <cstddef>
#include <limits>

// Chooses how many lines of a window's height are drawn where each pixel costs CPU time: as many as the frame rate
// allows. Every change shows in thin lines. So the resolution follows the load only for the first seconds of a page or
// after a disturbance; later it still falls at once, but rises only after a long stretch of lighter frames.
//
// The cost of a frame is estimated from its pixels alone. Part of it doesn't depend on them, so the resolution never
// rises too far, but changes in several steps.
class DynamicResolution {
public:
	static constexpr int MIN_LINES = 540;

	int LinesFor(int windowLines) const; // all of them until AddFrame has seen that this is too slow
	void OpenPage();                     // what is drawn from now on may cost more or less than before
	// Counts a frame that took `seconds`, where the frame rate allows `budget`.
	void AddFrame(int windowLines, double seconds, double budget);

private:
	static constexpr double BUILDING = 0.5, SETTLING = 3.5; // seconds

	int limit_ = std::numeric_limits<int>::max();
	int windowLines_ = 0;                   // of the last frame
	double settling_ = BUILDING + SETTLING; // seconds left in which the resolution rises quickly
	std::array<double, 10> loads_{};        // of the current batch: shares of the budget
	size_t frames_ = 0;                     // in that batch
	double sinceReview_ = 0;                // seconds since the limit was last reviewed
	double heaviest_ = 0;                   // the highest typical load in that time
};
