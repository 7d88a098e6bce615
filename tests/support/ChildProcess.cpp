/*
 * Forks, points the child's output streams at the given descriptors and replaces it with the
 * command. The parent polls without blocking and keeps the first result, which the destructor also
 * waits for.
 */
#include "support/ChildProcess.h"

#include <chrono>
#include <csignal>
#include <fcntl.h>
#include <sys/prctl.h>
#include <sys/wait.h>
#include <thread>
#include <unistd.h>

using namespace std::chrono_literals;

namespace {
constexpr int NOT_STARTED = 127, SIGNALED = 128;

[[noreturn]] void Execute(char* const* arguments, int output, int errors) {
	prctl(PR_SET_PDEATHSIG, SIGKILL);
	const int discard = open("/dev/null", O_WRONLY | O_CLOEXEC);
	dup2(output >= 0 ? output : discard, STDOUT_FILENO);
	dup2(errors >= 0 ? errors : discard, STDERR_FILENO);
	execvp(arguments[0], arguments);
	// Unlike exit, this doesn't flush stdio buffers copied from the parent or run its exit
	// handlers.
	_exit(NOT_STARTED);
}
} // namespace

ChildProcess::ChildProcess(const std::vector<std::string>& command, int output, int errors) {
	std::vector<char*> arguments;
	for (const std::string& word : command) arguments.push_back(const_cast<char*>(word.c_str()));
	arguments.push_back(nullptr);
	process_ = fork();
	if (process_ == 0) Execute(arguments.data(), output, errors);
	// Makes the destructor return early; kill with -1 would signal every process it may.
	if (process_ < 0) status_ = NOT_STARTED;
}

// SIGTERM first, so that the program can remove its temporary files.
ChildProcess::~ChildProcess() {
	if (ExitStatus()) return;
	kill(process_, SIGTERM);
	const auto deadline = std::chrono::steady_clock::now() + 30s;
	while (!ExitStatus()) {
		if (std::chrono::steady_clock::now() > deadline) kill(process_, SIGKILL);
		std::this_thread::sleep_for(5ms);
	}
}

std::optional<int> ChildProcess::ExitStatus() {
	// A child can be reaped only once, hence the stored status. Death by SIGTERM, 15, gives 143.
	if (int status = 0; !status_ && waitpid(process_, &status, WNOHANG) != 0)
		status_ = WIFEXITED(status) ? WEXITSTATUS(status) : SIGNALED + WTERMSIG(status);
	return status_;
}
