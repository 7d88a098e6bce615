#include "engine/platform/StartupError.h"
#include "persistence/DataFolderLock.h"
#include "persistence/FileIO.h"
#include "support/GameDataFolder.h"

#include <cstdio>
#include <cstdlib>
#include <gtest/gtest.h>

TEST(FoldersTest, TheDataFolderFollowsXdgDataHome) {
	const std::string home = std::getenv("HOME") ? std::getenv("HOME") : "";
	const char* former = std::getenv("XDG_DATA_HOME");
	const std::string data = former ? former : "";
	setenv("HOME", "/home/ann", 1);
	const std::pair<const char*, const char*> cases[] = {{"/data/ann", "/data/ann/pellucor"},
														 {"", "/home/ann/.local/share/pellucor"},
														 {"relative", "/home/ann/.local/share/pellucor"}};
	for (const auto& [set, expected] : cases) {
		setenv("XDG_DATA_HOME", set, 1);
		EXPECT_EQ(FileIO::DefaultDataFolder(), expected);
	}
	setenv("HOME", home.c_str(), 1);
	setenv("XDG_DATA_HOME", data.c_str(), 1);
}

TEST(FoldersTest, AStartedProgramDoesNotKeepTheFolderLocked) {
	const GameDataFolder folder;
	FILE* browser = nullptr;
	{
		const DataFolderLock lock(folder.path);
		EXPECT_THROW(DataFolderLock{folder.path}, StartupError);
		browser = popen("yes 2>&1", "r");
		ASSERT_EQ(std::fgetc(browser), 'y');
	}
	EXPECT_NO_THROW(DataFolderLock{folder.path});
	pclose(browser);
}

TEST(FoldersTest, AFolderThatCannotBeLockedIsNoObstacle) {
	EXPECT_NO_THROW(DataFolderLock{"/proc/self/nothing can be made here"});
}
