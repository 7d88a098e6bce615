#include "persistence/DataFolderLock.h"

#include "engine/platform/StartupError.h"

#include <cerrno>
#include <fcntl.h>
#include <filesystem>
#include <sys/file.h>
#include <unistd.h>

DataFolderLock::DataFolderLock(const std::string& folder) {
	std::error_code ignored;
	std::filesystem::create_directories(folder, ignored);
	// The file is never removed: two processes could then each lock a different one.
	const std::string path = folder + "/lock";
	file_ = open(path.c_str(), O_RDWR | O_CREAT | O_NOFOLLOW | O_CLOEXEC, 0644);
	if (file_ < 0) file_ = open(path.c_str(), O_RDONLY | O_NOFOLLOW | O_CLOEXEC); // one that root created, for example
	if (file_ < 0 || flock(file_, LOCK_EX | LOCK_NB) == 0 || errno != EWOULDBLOCK) return;
	close(file_);
	throw StartupError("the game is already running, and saves to " + folder + ": close it first");
}

DataFolderLock::~DataFolderLock() {
	if (file_ >= 0) close(file_);
}
