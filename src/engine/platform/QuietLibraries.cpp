#include "engine/platform/QuietLibraries.h"

#include <fcntl.h>

QuietLibraries::QuietLibraries() : errorStream_(dup(STDERR_FILENO)) {
	const FileDescriptor devNull(open("/dev/null", O_WRONLY | O_CLOEXEC));
	if (errorStream_.IsOpen() && devNull.IsOpen()) dup2(devNull.Get(), STDERR_FILENO);
}

QuietLibraries::~QuietLibraries() {
	if (errorStream_.IsOpen()) dup2(errorStream_.Get(), STDERR_FILENO);
}
