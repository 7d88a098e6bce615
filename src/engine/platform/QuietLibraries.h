#pragma once

#include "engine/platform/FileDescriptor.h"

// Silences stderr for its lifetime. Video and audio libraries print at length while they probe for devices, and the
// game reports a failure in one line of its own.
class QuietLibraries {
public:
	QuietLibraries();
	~QuietLibraries();

private:
	const FileDescriptor errorStream_;
};
