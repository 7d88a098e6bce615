#include "engine/frame/App.h"
#include "persistence/DataFolderLock.h"
#include "persistence/FileIO.h"

#include <cstdio>
#include <cstdlib>
#include <exception>
#include <random>
#include <string_view>

namespace {
constexpr int EXIT_USAGE = 2;

constexpr const char* USAGE = "usage: pellucor [--help] [--scene NAME]\n";
constexpr const char* HELP = R"(A single-player 3D tunnel shooter.

  --scene NAME  start with a developer scene, such as Dev/Flares
  --help        print this text

Steer with the mouse, WASD, the arrow keys, a pad's left stick or a finger. Fire with the mouse buttons, the Ctrl keys
(also Return for the right hand), a pad's triggers or shoulder buttons, or by touch. R, or Y on a pad, centers the ship,
Esc or Start pauses, and F11 or Alt+Return switches to full screen and back.
)";
} // namespace

int main(int argc, char** argv) {
	AppSettings settings;
	settings.scene = "First";
	settings.seed = std::random_device()();

	for (int i = 1; i < argc; i++) {
		const std::string_view argument = argv[i];
		if (argument == "--help") {
			std::printf("%s%s", USAGE, HELP);
			return 0;
		}
		if (argument != "--scene" || i + 1 == argc || *argv[i + 1] == '\0') {
			std::fputs(USAGE, stderr);
			return EXIT_USAGE;
		}
		settings.scene = argv[++i];
	}

	try {
		const DataFolderLock lock(FileIO::DefaultDataFolder());
		App(std::move(settings)).Run();
	} catch (const std::exception& error) { // an uncaught one would skip the App's destructor, which saves
		std::fprintf(stderr, "pellucor: %s\n", error.what());
		return EXIT_FAILURE;
	}
}
