// The built executable, run as a user runs it.
#include "program/BuildFolder.h"
#include "support/GameDataFolder.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <algorithm>
#include <sys/wait.h>

using testing::HasSubstr;
using testing::MatchesRegex;
namespace fs = std::filesystem;

namespace {
class ProgramTest : public testing::Test {
protected:
	// Runs a shell script in the temporary folder, which also takes the saves. $BUILD is the build tree, $DISK a
	// folder for installations. `start [COMMAND…]` runs the game in the background as $game, and waits until it has
	// loaded.
	int Run(const std::string& script) {
		const std::string prelude = R"(
			cd "$XDG_DATA_HOME" || exit
			exec >output 2>&1
			start() {
				[ $# -gt 0 ] || set -- "$BUILD/pellucor"
				rm -f pellucor/Exo2.txt
				"$@" & game=$!
				while kill -0 $game && ! [ -f pellucor/Exo2.txt ]; do sleep 0.05; done
			}
		)";
		setenv("BUILD", BuildFolder().c_str(), 1);
		setenv("CMAKE", CMAKE_PROGRAM, 1);
		setenv("DISK", disk.path.c_str(), 1);
		setenv("XDG_DATA_HOME", folder.path.c_str(), 1);
		const int status = std::system((prelude + script).c_str());
		output = ReadFile(folder.path / "output");
		return WIFEXITED(status) ? WEXITSTATUS(status) : -1;
	}
	long OutputLines() const { return std::ranges::count(output, '\n'); }

	GameDataFolder folder;
	TempFolder disk{BuildFolder()}; // not in the temporary folder: a container's RAM disk is small, and noexec
	std::string output;
};
} // namespace

TEST_F(ProgramTest, HelpNamesTheOptions) {
	EXPECT_EQ(Run(R"("$BUILD/pellucor" --help)"), 0);
	EXPECT_THAT(output, HasSubstr("--scene NAME"));
}

TEST_F(ProgramTest, EachFailureGivesOneLineAndAStatus) {
	const struct {
		std::string environment, arguments;
		int status;
		std::string message;
	} cases[] = {
		{"", "--fast", 2, "usage:"},
		{"", "--scene", 2, "usage:"},
		{"", "--scene ''", 2, "usage:"},
		{"", "--scene Nowhere", 1, "no scene \"Nowhere\""},
		// Without a desktop SDL falls back to drawing off screen. Left to choose, it may find a text console first.
		{"-u DISPLAY SDL_VIDEODRIVER=x11,offscreen", "", 1, "xvfb-run"},
		{"SDL_VIDEODRIVER=nosuch", "", 1, "nosuch not available"},
		{"SDL_VIDEODRIVER=dummy", "", 1, "OpenGL ES 3"},
	};
	for (const auto& [environment, arguments, status, message] : cases) {
		EXPECT_EQ(Run("timeout 60 env " + environment + " \"$BUILD/pellucor\" " + arguments), status) << message;
		EXPECT_THAT(output, HasSubstr(message));
		EXPECT_EQ(OutputLines(), 1) << output;
	}
}

TEST_F(ProgramTest, ASecondCopyIsRefusedUntilTheFirstHasEnded) {
	const std::string script = R"(
		start; first=$game
		timeout 60 "$BUILD/pellucor" 2>refusal; echo "second: $?"
		kill -KILL $first; wait $first
		start; kill $game; wait $game)";
	EXPECT_EQ(Run(script), 0) << output;
	EXPECT_THAT(output, HasSubstr("second: 1\n"));
	EXPECT_THAT(ReadFile(folder.path / "refusal"), MatchesRegex("pellucor: the game is already running[^\n]*\n"));
}

// OpenAL's log lists each setting as it is read, and the last one counts.
TEST_F(ProgramTest, SoundFollowsTheDefaultOutputUnlessTheUserSaysOtherwise) {
	WriteFile(folder.path / "pinned/.alsoftrc", "[pulse]\nallow-moves=false\n");
	for (const auto& [home, value] : {std::pair("fresh", "'true'\n"), std::pair("pinned", "'false'\n")}) {
		Run("export HOME=$PWD/" + std::string(home) + R"( ALSOFT_LOGLEVEL=3 ALSOFT_LOGFILE=log
			unset XDG_CONFIG_HOME XDG_CONFIG_DIRS ALSOFT_CONF
			start; kill $game; wait $game
			grep pulse/allow-moves log)");
		EXPECT_THAT(output, testing::EndsWith(value));
	}
}

TEST_F(ProgramTest, AnInstalledGameRunsOnItsOwnAssetsAndSavesOnHangup) {
	const std::string installAndMove = R"(
		cd "$DISK" && umask 077 && "$CMAKE" --install "$BUILD" --prefix installed && mv installed moved &&
		! find moved ! -perm -o=r | grep .)"; // other users may play too
	ASSERT_EQ(Run(installAndMove), 0) << output;
	const fs::path share = disk.path / "moved/share";
	for (const char* file :
		 {"applications/pellucor.desktop", "icons/hicolor/256x256/apps/pellucor.png", "licenses/pellucor/Exo2.txt"})
		EXPECT_TRUE(fs::exists(share / file)) << file;
	EXPECT_FALSE(fs::exists(share / "pellucor/assets/Sounds/synth"));

	const std::string playAndHangUp = R"(
		start env --default-signal=HUP "$DISK/moved/bin/pellucor"
		kill -HUP $game; wait $game)";
	EXPECT_EQ(Run(playAndHangUp), 0) << output;
	EXPECT_THAT(output, testing::Not(HasSubstr("error")));
	EXPECT_FALSE(fs::is_empty(folder.path / "pellucor/GameData"));

	fs::remove_all(share / "pellucor");
	EXPECT_EQ(Run(R"("$DISK/moved/bin/pellucor")"), 1);
	EXPECT_THAT(output, HasSubstr("assets are missing"));
}

TEST_F(ProgramTest, TheMenuEntryHoldsTheAbsolutePathOfTheInstalledProgram) {
	const std::string here = fs::canonical(disk.path) / "menu entries";
	fs::create_directories(here);
	const struct {
		std::string stage, prefix, entryFolder, quotedPrefix;
	} cases[] = {
		{"", "my $1 games", here + "/my $1 games", here + R"(/my \\$1 games)"},
		{here + "/stage", "/opt/pellucor", here + "/stage/opt/pellucor", "/opt/pellucor"},
		{here + "/stage", "games", here + "/stage" + here + "/games", here + "/games"},
	};
	for (const auto& [stage, prefix, entryFolder, quotedPrefix] : cases) {
		const std::string install = "DESTDIR='" + stage + "' \"$CMAKE\" --install \"$BUILD\" --prefix '" + prefix + "'";
		const std::string isOpenToAll = "! find ./* ! -perm -o=r | grep .";
		EXPECT_EQ(Run("cd '" + here + "' && umask 077 && " + install + " && " + isOpenToAll), 0) << output;
		const std::string entry = ReadFile(fs::path(entryFolder) / "share/applications/pellucor.desktop");
		EXPECT_THAT(entry, HasSubstr("\nExec=\"" + quotedPrefix + "/bin/pellucor\"\n"));
	}
}
