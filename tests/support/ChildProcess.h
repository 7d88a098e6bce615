#pragma once

#include <optional>
#include <string>
#include <sys/types.h>
#include <vector>

// A program that runs beside the test. It is ended with this object, and also when the test crashes.
class ChildProcess {
public:
	// Looks the command up in $PATH. The descriptors become its standard output and error; -1 discards the stream.
	ChildProcess(const std::vector<std::string>& command, int output, int errors);
	~ChildProcess();
	ChildProcess(const ChildProcess&) = delete;

	// Empty while it runs. As in a shell, 127 means that it couldn't be started, and 128 + N that signal N ended it.
	std::optional<int> ExitStatus();

private:
	pid_t process_;
	std::optional<int> status_;
};
