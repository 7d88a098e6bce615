#pragma once

#include "engine/platform/FileDescriptor.h"

#include <string>

// Reserves a data folder for this process. The game keeps its records in memory and saves them whole, so a second copy
// would overwrite the first one's progress. The lock also ends when the process is killed, and programs that it starts
// don't inherit it.
class DataFolderLock {
public:
	// Throws StartupError if another process holds the lock. Does nothing where the folder can't be locked at all.
	explicit DataFolderLock(const std::string& folder);

private:
	const FileDescriptor file_;
};
