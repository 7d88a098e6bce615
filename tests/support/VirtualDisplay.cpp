#include "support/VirtualDisplay.h"

#include <csignal>
#include <fcntl.h>
#include <spawn.h>
#include <sys/wait.h>
#include <unistd.h>

VirtualDisplay::VirtualDisplay(Int2 size) {
	int ends[2];
	if (pipe(ends) != 0) return;
	posix_spawn_file_actions_t actions;
	posix_spawn_file_actions_init(&actions);
	posix_spawn_file_actions_adddup2(&actions, ends[1], STDOUT_FILENO);
	posix_spawn_file_actions_addopen(&actions, STDERR_FILENO, "/dev/null", O_WRONLY, 0);
	const std::string screen = std::to_string(size.x) + "x" + std::to_string(size.y) + "x24";
	const char* arguments[] = {"Xvfb", "-displayfd", "1", "-noreset", "-screen", "0", screen.c_str(), nullptr};
	if (posix_spawnp(&process_, "Xvfb", &actions, nullptr, const_cast<char**>(arguments), environ) != 0) process_ = 0;
	posix_spawn_file_actions_destroy(&actions);
	close(ends[1]);

	// The server writes its display number and a newline once it accepts clients.
	std::string number;
	for (char c = 0; read(ends[0], &c, 1) == 1 && c != '\n';) number += c;
	if (!number.empty()) name_ = ":" + number;
	close(ends[0]);
}

VirtualDisplay::~VirtualDisplay() {
	if (process_ == 0) return;
	kill(process_, SIGTERM);
	waitpid(process_, nullptr, 0);
}
