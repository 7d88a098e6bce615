#include "persistence/DataFolderLock.h"

#include "engine/platform/StartupError.h"

#include <cerrno>
#include <fcntl.h>
#include <filesystem>
#include <sys/file.h>

// The file is never removed: two processes could then each lock a different one.
static int OpenLockFile(const std::string& folder) {
	std::error_code ignored;
	std::filesystem::create_directories(folder, ignored);
	const std::string path = folder + "/lock";
	const int file = open(path.c_str(), O_RDWR | O_CREAT | O_NOFOLLOW | O_CLOEXEC, 0644);
	if (file >= 0) return file;
	return open(path.c_str(), O_RDONLY | O_NOFOLLOW | O_CLOEXEC); // one that root created, for example
}

DataFolderLock::DataFolderLock(const std::string& folder) : file_(OpenLockFile(folder)) {
	if (!file_.IsOpen() || flock(file_.Get(), LOCK_EX | LOCK_NB) == 0 || errno != EWOULDBLOCK) return;
	throw StartupError("the game is already running, and saves to " + folder + ": close it first");
}
