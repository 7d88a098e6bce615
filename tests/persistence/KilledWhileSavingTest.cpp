#include "persistence/FileIO.h"
#include "persistence/PlayerManager.h"
#include "support/GameDataFolder.h"

#include <chrono>
#include <csignal>
#include <gtest/gtest.h>
#include <random>
#include <sys/wait.h>
#include <unistd.h>

using namespace std::chrono;

// Saves in a loop and writes the credits of each completed save to `report`.
[[noreturn]] static void SaveForEver(int report) {
	PlayerBase& player = *PlayerManager::Default();
	for (int i = 0; i < 20; i++) player.Games().Pellucor().AddWeaponShootCount("weapon" + std::to_string(i));
	while (true) {
		player.SetCredits(player.Credits() + 1);
		PlayerManager::TrySaveNow();
		const int saved = player.Credits();
		if (player.IsDirty() || write(report, &saved, sizeof saved) != sizeof saved) _exit(1);
	}
}

TEST(KilledWhileSavingTest, TheLastCompleteRecordSurvives) {
	GameDataFolder folder;
	std::mt19937 random(5);
	int lastSaved = 0;
	for (int i = 0; i < 300; i++) {
		int report[2];
		ASSERT_EQ(pipe(report), 0);
		const pid_t child = fork();
		if (child == 0) {
			close(report[0]);
			SaveForEver(report[1]);
		}
		close(report[1]);
		// Time the first save, then kill at a random moment within that time, whatever the disk's speed.
		int saved = 0, state = 0;
		const auto start = steady_clock::now();
		ASSERT_EQ(read(report[0], &saved, sizeof saved), ssize_t(sizeof saved));
		lastSaved = saved;
		usleep(useconds_t(random() % (duration_cast<microseconds>(steady_clock::now() - start).count() + 1)));
		kill(child, SIGKILL);
		while (read(report[0], &saved, sizeof saved) == sizeof saved) lastSaved = saved;
		close(report[0]);
		ASSERT_EQ(waitpid(child, &state, 0), child);
		ASSERT_TRUE(WIFSIGNALED(state)) << "a save failed";

		folder.Restart();
		const int found = PlayerManager::Default()->Credits();
		ASSERT_TRUE(found == lastSaved || found == lastSaved + 1) << found << " after " << lastSaved;
		lastSaved = found;
		folder.Restart();
	}
	for (const auto& entry : std::filesystem::directory_iterator(folder.path / "GameData"))
		EXPECT_NE(entry.path().extension(), ".bad");
}
