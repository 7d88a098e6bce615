#include "support/VirtualDisplay.h"

#include <fcntl.h>
#include <unistd.h>

VirtualDisplay::VirtualDisplay(Int2 size) {
	int ends[2];
	if (pipe2(ends, O_CLOEXEC) != 0) return;
	const std::string screen = std::to_string(size.x) + "x" + std::to_string(size.y) + "x24";
	const std::vector<std::string> command{"Xvfb", "-displayfd", "1", "-noreset", "-screen", "0", screen};
	server_.emplace(command, ends[1], -1);
	close(ends[1]);

	// The server writes its display number and a newline once it accepts clients.
	std::string number;
	for (char c = 0; read(ends[0], &c, 1) == 1 && c != '\n';) number += c;
	if (!number.empty()) name_ = ":" + number;
	close(ends[0]);
}
