// A new player's first game in the real program: a window on an X server, real input events and real time.
//
// Nothing here depends on the machine's speed. The test acts once per frame that it sees on the screen, repeats an
// action until the save file shows its effect, and measures its patience in frames.
#include "game/flow/LevelSetups.h"
#include "persistence/PlayerManager.h"
#include "persistence/Record.h"
#include "persistence/SaveFile.h"
#include "program/BuildFolder.h"
#include "program/XUser.h"
#include "support/GameDataFolder.h"
#include "support/VirtualDisplay.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <chrono>
#include <fcntl.h>
#include <functional>
#include <thread>
#include <unistd.h>

using namespace std::chrono_literals;
namespace fs = std::filesystem;

namespace {
constexpr Int2 DESKTOP_SIZE{384, 216}; // gives the smallest window, which is the cheapest to draw in software

// The centers of buttons, as fractions of the window.
constexpr Vec2 COIN_SLOT{0.5f, 0.102f}, START_BUTTON{0.5f, 0.287f}, SCORE_NEXT_BUTTON{0.87f, 0.102f};

class FirstGameTest : public testing::Test {
protected:
	FirstGameTest() {
		const std::vector<std::string> command{"env",
											   "SDL_VIDEODRIVER=x11",
											   "ALSOFT_DRIVERS=null",
											   "DISPLAY=" + display.Name(),
											   "XDG_DATA_HOME=" + folder.path.string(),
											   BuildFolder() / "pellucor"};
		const int log = open(logFile.c_str(), O_WRONLY | O_CREAT | O_CLOEXEC, 0644);
		game.emplace(command, log, log);
		close(log);
	}

	std::string LogText() const { return ReadFile(logFile); }

	// Empty until the game has saved. Reads around FileIO, which would create a missing file.
	Player_Pellucor Saved() const {
		const std::string name = PlayerManager::SaveFilename4Username("default") + ".savegame";
		const std::string file = ReadFile(folder.path / "pellucor/GameData" / name);
		const auto document = SaveFile::Unpack(std::vector<uint8_t>(file.begin(), file.end()));
		PlayerBase player;
		return document && FromBson(*document, player) ? player.Games().Pellucor() : Player_Pellucor();
	}
	int GamesBooked() const { return Saved().GamesFinishedSuccessCount() + Saved().GamesFinishedDiedCount(); }

	// False when the program has ended or hangs.
	bool WaitFor(const std::function<bool()>& condition) {
		const auto deadline = std::chrono::steady_clock::now() + 5min;
		while (!condition()) {
			if (game->ExitStatus() || std::chrono::steady_clock::now() > deadline) return condition();
			std::this_thread::sleep_for(15ms);
		}
		return true;
	}

	// Calls `act` with a rising count after every frame, until the condition holds.
	bool PlayUntil(const std::function<bool()>& condition, const std::function<void(int frame)>& act) {
		constexpr int MAX_FRAMES = 90 * 60; // a minute and a half of game time at the least
		for (int frame = 0; frame < MAX_FRAMES && WaitFor([&] { return user.SeesChange(); }); frame++) {
			if (condition()) return true;
			act(frame);
		}
		return false;
	}

	GameDataFolder folder;
	const fs::path logFile = folder.path / "log";
	VirtualDisplay display{DESKTOP_SIZE};
	XUser user{display.Name(), "Pellucor"};
	std::optional<ChildProcess> game;
};
} // namespace

TEST_F(FirstGameTest, FromTheIntroThroughTheTutorialIntoTheSaveFile) {
	ASSERT_TRUE(WaitFor([&] { return user.SeesWindow(); })) << LogText();

	// Mostly START: after forty coins or more, the wrist-rest popup would cover the menu.
	const auto insertCoinAndStart = [&](int frame) {
		if (frame % 3 == 0) user.Click(frame % 30 == 0 ? COIN_SLOT : START_BUTTON);
	};
	ASSERT_TRUE(PlayUntil([&] { return Saved().GamesStartedCount() > 0; }, insertCoinAndStart)) << LogText();

	// Winning and losing both count, since the weaving is blind.
	const auto weave = [&](int frame) { user.MoveMouse({frame % 80 < 40 ? 8 : -8, 0}); };
	ASSERT_TRUE(PlayUntil([&] { return GamesBooked() > 0; }, weave)) << LogText();

	// The score page is up if its main button starts another game, which is then abandoned.
	const auto playOn = [&](int frame) {
		if (frame % 3 == 0) user.Click(SCORE_NEXT_BUTTON);
	};
	ASSERT_TRUE(PlayUntil([&] { return Saved().GamesStartedCount() > 1; }, playOn)) << LogText();

	user.CloseWindow();
	ASSERT_TRUE(WaitFor([&] { return game->ExitStatus().has_value(); })) << LogText();
	EXPECT_EQ(game->ExitStatus(), 0);
	EXPECT_THAT("\n" + LogText(), testing::Not(testing::HasSubstr("\nerror: ")));
	EXPECT_GE(GamesBooked(), 1); // the second game may have ended too, if this process was starved
	EXPECT_TRUE(Saved().TutorialPlayed());
	EXPECT_EQ(Saved().LastPlayedLevelRefName(), LevelSetups::TutorialLevelName);
}
