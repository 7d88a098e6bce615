#pragma once

#include <unistd.h>

// Owns a file descriptor of the system, and closes it. Negative means that there is none.
class FileDescriptor {
public:
	explicit FileDescriptor(int fd) : fd_(fd) {}
	~FileDescriptor() {
		if (IsOpen()) close(fd_);
	}
	FileDescriptor(const FileDescriptor&) = delete;
	FileDescriptor& operator=(const FileDescriptor&) = delete;

	bool IsOpen() const { return fd_ >= 0; }
	int Get() const { return fd_; }

private:
	const int fd_;
};
