#include "engine/render/Graphics.h"
#include "engine/resources/Scenes.h"
#include "support/TestApp.h"

#include <gtest/gtest.h>

#include <csignal>
#include <fcntl.h>
#include <spawn.h>
#include <sys/wait.h>
#include <unistd.h>

extern char** environ;

// A display without a screen, as long as it lives. It chooses its own number.
class Display {
public:
	Display() {
		int ends[2];
		if (pipe(ends) != 0) return;
		posix_spawn_file_actions_t actions;
		posix_spawn_file_actions_init(&actions);
		posix_spawn_file_actions_adddup2(&actions, ends[1], 5);
		posix_spawn_file_actions_addopen(&actions, 2, "/dev/null", O_WRONLY, 0);
		std::string words[] = {"Xvfb", "-displayfd", "5", "-screen", "0", "800x600x24"};
		char* arguments[] = {words[0].data(), words[1].data(), words[2].data(), words[3].data(),
							 words[4].data(), words[5].data(), nullptr};
		if (posix_spawnp(&process_, "Xvfb", &actions, nullptr, arguments, environ) != 0) process_ = 0;
		posix_spawn_file_actions_destroy(&actions);
		close(ends[1]);
		char number[16] = "";
		if (read(ends[0], number, sizeof(number) - 1) > 0) name = ":" + std::to_string(std::atoi(number));
		close(ends[0]);
	}
	~Display() {
		if (process_ == 0) return;
		kill(process_, SIGTERM);
		waitpid(process_, nullptr, 0);
	}
	std::string name; // empty when there is none

private:
	pid_t process_ = 0;
};

static Pixels Draw(bool window) {
	AppSettings settings = TestApp::Quiet();
	settings.draw = true;
	settings.window = window;
	settings.width = 960;
	settings.height = 540;
	TestApp app(settings);
	EXPECT_EQ(Graphics::Running()->HasDisplay(), window);
	Scenes::Load("../../tests/engine/render/WindowTest", false);
	app.Step(3);
	return Graphics::Running()->Read();
}

TEST(WindowTest, ShowsTheSamePictureAsOffScreen) {
	const Display display;
	if (display.name.empty()) GTEST_SKIP() << "no Xvfb here";
	const Pixels offScreen = Draw(false);
	setenv("DISPLAY", display.name.c_str(), 1);
	setenv("SDL_VIDEODRIVER", "x11", 1);
	const Pixels inWindow = Draw(true);
	setenv("SDL_VIDEODRIVER", "offscreen", 1);
	EXPECT_EQ(offScreen, inWindow);
	EXPECT_EQ(offScreen.colors[480 * 960 + 100], (Color32{204, 51, 26, 255})) << "something is to be seen";
}
