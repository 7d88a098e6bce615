#pragma once

// Silences stderr for its lifetime. Video and audio libraries print at length while they probe for devices, and the
// game reports a failure in one line of its own.
class QuietLibraries {
public:
	QuietLibraries();
	~QuietLibraries();
	QuietLibraries(const QuietLibraries&) = delete;
	QuietLibraries& operator=(const QuietLibraries&) = delete;

private:
	int errorStream_;
};
