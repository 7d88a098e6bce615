#include "engine/platform/QuietLibraries.h"

#include <fcntl.h>
#include <unistd.h>

QuietLibraries::QuietLibraries() : errorStream_(dup(STDERR_FILENO)) {
	const int nowhere = open("/dev/null", O_WRONLY | O_CLOEXEC);
	if (errorStream_ >= 0 && nowhere >= 0) dup2(nowhere, STDERR_FILENO);
	if (nowhere >= 0) close(nowhere);
}

QuietLibraries::~QuietLibraries() {
	if (errorStream_ < 0) return;
	dup2(errorStream_, STDERR_FILENO);
	close(errorStream_);
}
