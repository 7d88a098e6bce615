#include "engine/platform/QuietLibraries.h"

#include <fcntl.h>
#include <unistd.h>

QuietLibraries::QuietLibraries() : errorStream_(dup(STDERR_FILENO)) {
	const int devNull = open("/dev/null", O_WRONLY | O_CLOEXEC);
	if (errorStream_ >= 0 && devNull >= 0) dup2(devNull, STDERR_FILENO);
	if (devNull >= 0) close(devNull);
}

QuietLibraries::~QuietLibraries() {
	if (errorStream_ < 0) return;
	dup2(errorStream_, STDERR_FILENO);
	close(errorStream_);
}
