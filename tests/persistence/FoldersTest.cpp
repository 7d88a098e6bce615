#include "engine/base/Log.h"
#include "engine/platform/StartupError.h"
#include "persistence/DataFolderLock.h"
#include "persistence/FileIO.h"
#include "support/GameDataFolder.h"

#include <cstdio>
#include <cstdlib>
#include <gmock/gmock.h>
#include <gtest/gtest.h>
#include <unistd.h>

namespace fs = std::filesystem;

namespace {
// Drops root's rights, which no permission stops, for its lifetime.
class OrdinaryUser {
public:
	OrdinaryUser() {
		constexpr uid_t NOBODY = 65534;
		if (getuid() == 0 && seteuid(NOBODY) != 0) ADD_FAILURE() << "still root";
	}
	~OrdinaryUser() { EXPECT_EQ(seteuid(getuid()), 0); }
	OrdinaryUser(const OrdinaryUser&) = delete;
};
} // namespace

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

TEST(FoldersTest, AReadOnlyLockFileProtectsToo) {
	const GameDataFolder folder;
	WriteFile(folder.path / "lock", "");
	fs::permissions(folder.path / "lock", fs::perms(0444));
	fs::permissions(folder.path, fs::perms(0755));
	const OrdinaryUser user;
	const DataFolderLock lock(folder.path);
	EXPECT_THROW(DataFolderLock{folder.path}, StartupError);
}

TEST(FoldersTest, AFolderThatCannotBeLockedIsNoObstacle) {
	EXPECT_NO_THROW(DataFolderLock{"/proc/self/nothing can be made here"});
}

TEST(FoldersTest, TheWarningSaysWhyThereIsNoFolder) {
	const GameDataFolder folder;
	fs::permissions(folder.path, fs::perms(0555));
	FileIO::SetDataFolder((folder.path / "data").string());
	std::string warning;
	const Log::Listener former = Log::Listen([&](Log::Level, const std::string& line) { warning = line; });
	{
		const OrdinaryUser user;
		EXPECT_FALSE(FileIO::WritePersistent("file", {}));
	}
	Log::Listen(former);
	EXPECT_THAT(warning, testing::HasSubstr("Permission denied"));
}
