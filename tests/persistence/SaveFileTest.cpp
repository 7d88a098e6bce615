#include "persistence/SaveFile.h"

#include "engine/base/Log.h"
#include "extras/persistence/RecordJson.h"
#include "persistence/ConfigPersistent.h"
#include "persistence/FileIO.h"
#include "persistence/PlayerManager.h"
#include "support/GameDataFolder.h"

#include <bson/bson.h>
#include <csignal>
#include <gmock/gmock.h>
#include <sys/resource.h>
#include <sys/stat.h>

using Bytes = std::vector<uint8_t>;
using testing::ElementsAre;
using testing::HasSubstr;

namespace {
// Collects the log's lines while it exists.
struct LogCapture {
	std::vector<std::string> lines;
	Log::Listener previous = Log::Listen([this](Log::Level, const std::string& line) { lines.push_back(line); });
	~LogCapture() { Log::Listen(previous); }
};
} // namespace

static Bytes Hex(const std::string& text) {
	Bytes bytes;
	for (size_t i = 0; i < text.size(); i += 2) bytes.push_back(uint8_t(std::stoi(text.substr(i, 2), nullptr, 16)));
	return bytes;
}
static std::string Text(const Bytes& bytes) { return {bytes.begin(), bytes.end()}; }

// Fixtures from the first release: an index of one player as BSON, compressed, and as a whole file.
static const Bytes LIST =
	Hex("3100000004706c617965727300230000000330001b00000002757365724e616d65000800000064656661756c74000000"
		"00");
static const Bytes LIST_PACKED =
	Hex("0d3100000004706c61796572730023200c030330001b20060a02757365724e616d650008200d0664656661756c742009"
		"0000");
static const Bytes LIST_FILE =
	Hex("56b1a5caef104932e2d1a880643c42a6a7d3f62a3f7fa9a8d9fa683102feffb796454562afb9df9a462e0ce7dba8212f"
		"4b7053415645474d7631");

// The default settings, as saved files hold them.
static constexpr std::string_view SETTINGS = R"({
	"_OBF_batterySave": 0, "_OBF_language": "eng", "_OBF_hasLoggedInOnce": 0,
	"_OBF_musicVolume": 0.75, "_OBF_sfxVolume": 1.0, "_OBF_notificationsAsked": 0, "_OBF_notificationsDisabled": 0,
	"_OBF_gyroSaveData": {
		"_OBF_acc1X": 0.0, "_OBF_acc1Y": 0.0, "_OBF_acc1Z": 0.0,
		"_OBF_gyro1Q": 0.0, "_OBF_gyro1X": 0.0, "_OBF_gyro1Y": 0.0, "_OBF_gyro1Z": 0.0,
		"_OBF_gyroRate": 0, "_OBF_attRate": 0, "_OBF_gyroMovementRange": 0.0, "_OBF_gyroSmoothness": 0.0,
		"_OBF_flipTargetingX": 0, "_OBF_flipTargetingY": 0, "_OBF_flipMovementX": 0, "_OBF_flipMovementY": 0},
	"_OBF_splitShortEdge": false, "_OBF_gyroEffects": 0, "_OBF_vibrationMode": 0, "_OBF_socialLoginDisable": 0,
	"_OBF_splitLongEdge": false, "_OBF_localPlayerCount": 1
})";

// A player's record with a value of its own in each stored field.
static constexpr std::string_view PLAYER = R"({
	"userName": "default", "local": false,
	"_OBF_credits": 1, "_OBF_creditsEarnedEver": 2, "_OBF_creditsUsed2BuySomething": 3,
	"_OBF_untilWristRest": 4, "_OBF_totalCoinsWristed": 5, "_appRaterPopupResult": 6,
	"_OBF_visitedCount_Facebook": 7, "_OBF_visitedCount_Twitter": 8,
	"_OBF_visitedCount_Instagram": 9, "_OBF_visitedCount_Youtube": 10,
	"_OBF_appRaterLastDate": {"year": 2021, "month": 1, "day": 2, "hour": 3, "minute": 4, "second": 5, "ms": 6,
		"creationCounter": 7},
	"_OBF_gameStartLastDate": {"year": 2022, "month": 2, "day": 3, "hour": 4, "minute": 5, "second": 6, "ms": 7,
		"creationCounter": 8},
	"_OBF_dailyStartBonusLastDate": {"year": 2023, "month": 3, "day": 4, "hour": 5, "minute": 6, "second": 7, "ms": 8,
		"creationCounter": 9},
	"_OBF_dailyConsecutiveCount": 11, "_OBF_dailyBonusesCollected": 12, "_OBF_followBonusesCollected": 13,
	"_OBF_forcedADsDisabled3": 14, "_OBF_forcedADCounter": 15,
	"_OBF_lastADEndedDate": {"year": 2024, "month": 4, "day": 5, "hour": 6, "minute": 7, "second": 8, "ms": 9,
		"creationCounter": 10},
	"_OBF_lastADStartingTime": {"year": 2025, "month": 5, "day": 6, "hour": 7, "minute": 8, "second": 9, "ms": 10,
		"creationCounter": 11},
	"_OBF_theADWasLeftRunning": true,
	"_persistentEnemyStats": {"mineb": {"killedCount": 16, "maxLevelKilled": 17}},
	"_OBF_analytics": {"_OBF_appStartedCount": 18},
	"_OBF_games": {"_OBF_pellucor": {
		"_OBF_maxShield": 19, "_OBF_lastPrimaryHandednessLeft": true,
		"_OBF_persistentWeaponUpgrades": {"pulser": {"_OBF_weaponRefName": "a", "_OBF_upgradeBought": 20,
			"_OBF_lastUsedPowerLevel": 21, "_OBF_shotCount": 22, "_OBF_tutorialSeen": true}},
		"_OBF_gamesStartedCount": 23, "_OBF_gamesFinishedSuccessCount": 24, "_OBF_gamesFinishedDeadCount": 25,
		"_OBF_tutorialConfigSeen": true, "_OBF_tutorialGyroCalibratedOnce": true, "_OBF_tutorialPlayed": true,
		"_OBF_tutorialFirstStageSuccess": true, "_OBF_tutorialTipIndex": 26,
		"_OBF_persistentEnemyData": {"mineb": {"enemyRefName": "b", "killedCount": 27, "collidedCount": 28,
			"diedByCount": 29}},
		"_OBF_lastPlayedLevelRefName": "c",
		"_OBF_fallbackLastUsedLeftWeapon": "d", "_OBF_fallbackLastUseRightWeapon": "e",
		"_OBF_persistentLevelData": {"level_thriller": {"_OBF_weaponLeft": "f", "_OBF_weaponRight": "g",
			"_OBF_lastStage": 30, "_OBF_hiScore": 31, "_OBF_hiScoreWeaponLeft": "h", "_OBF_hiScoreWeaponRight": "i",
			"_OBF_itemsCollected": 32, "_OBF_enemiesShot": 33, "_OBF_maxStageCleared": 34, "_OBF_lostCount": 35,
			"_OBF_cancelledCount": 36, "_OBF_wonCount": 37}}}},
	"_OBF_achievedAchievements": ["j"], "_OBF_unreportedAchievements": ["k"],
	"_OBF_scoreBoards": {"l": 38}, "_OBF_unreportedBoards": {"m": 39}
})";

// The BSON element that `at` points to: type, key and value.
static Bytes Element(const bson_iter_t& at) {
	bson_t document;
	bson_init(&document);
	bson_append_iter(&document, nullptr, 0, &at);
	const Bytes element(bson_get_data(&document), bson_get_data(&document) + document.len);
	bson_destroy(&document);
	return element;
}

// The first recorded member that is saved differently, or "". A record may have new members after the recorded ones.
static std::string FirstChange(bson_iter_t& recorded, bson_iter_t& saved) {
	while (bson_iter_next(&recorded)) {
		const std::string key = bson_iter_key(&recorded);
		if (!bson_iter_next(&saved) || key != bson_iter_key(&saved)) return key;
		if (bson_iter_type(&recorded) != bson_iter_type(&saved)) return key;
		bson_iter_t recordedMembers, savedMembers;
		if (bson_iter_recurse(&recorded, &recordedMembers) && bson_iter_recurse(&saved, &savedMembers)) {
			const std::string change = FirstChange(recordedMembers, savedMembers);
			if (!change.empty()) return key + "/" + change;
		} else if (BSON_ITER_HOLDS_DOUBLE(&recorded)) {
			// A saved 0.3f differs from the recorded 0.3 after its seventh digit.
			if (float(bson_iter_double(&recorded)) != float(bson_iter_double(&saved))) return key;
		} else if (Element(recorded) != Element(saved)) {
			return key;
		}
	}
	return "";
}

template<class T> static void ExpectSavedAs(std::string_view recorded, const T& record) {
	const Bytes document = FileIO::JsonToDocument(recorded).value();
	Bytes saved;
	EXPECT_TRUE(ToBson(record, saved));
	bson_iter_t before, now;
	ASSERT_TRUE(bson_iter_init_from_data(&before, document.data(), document.size()));
	ASSERT_TRUE(bson_iter_init_from_data(&now, saved.data(), saved.size()));
	const std::string changed = FirstChange(before, now);
	EXPECT_EQ(changed, "") << "It is no longer saved as in existing files. Keep each member's key, type, default and "
							  "position, and add new members at the end of their table. Never change what this test "
							  "has recorded; only add to it.";
}

TEST(SaveFileTest, TheFormatOnlyGrows) {
	EXPECT_EQ(SaveFile::Unpack(LIST_FILE), LIST);
	EXPECT_EQ(SaveFile::Unpack(LIST_PACKED), LIST);
	const auto packed = SaveFile::Pack(LIST);
	ASSERT_TRUE(packed);
	EXPECT_EQ(Text(*packed).substr(packed->size() - 8), "SAVEGMv1");
	EXPECT_EQ(SaveFile::Unpack(*packed), LIST);

	ExpectSavedAs(SETTINGS, ConfigPersistentData());
	PlayerBase player;
	FromBson(*FileIO::JsonToDocument(PLAYER), player); // on failure, values are missing below
	ExpectSavedAs(PLAYER, player);
}

TEST(SaveFileTest, UnknownAndMissingKeysAreTolerated) {
	const auto read = [](std::string_view json, ConfigPersistentData& settings) {
		return FromBson(*FileIO::JsonToDocument(json), settings);
	};
	ConfigPersistentData settings;
	// Stored keys are read, unknown keys are skipped, and missing keys keep their defaults.
	EXPECT_TRUE(read(R"({"_OBF_musicVolume": 0.25, "fromLater": {"list": [1, null]}, "_OBF_gyroSaveData":
		{"_OBF_flipMovementY": 1}, "_OBF_sfxVolume": 0})",
					 settings));
	EXPECT_EQ(settings.MusicVolume(), 0.25f);
	EXPECT_EQ(settings.SfxVolume(), 0);
	EXPECT_TRUE(settings.GyroFlipMovementY());
	EXPECT_EQ(settings.LocalPlayerCount(), 1);
	for (const char* wrong : {R"({"_OBF_musicVolume": "loud"})", R"({"_OBF_gyroSaveData": 5})",
							  R"({"_OBF_splitShortEdge": null})", R"({"_OBF_batterySave": 0.5})"})
		EXPECT_FALSE(read(wrong, settings)) << wrong;
	EXPECT_FALSE(FromBson({}, settings));
}

TEST(SaveFileTest, DocumentsOfAnySizeRoundTrip) {
	uint32_t seed = 1;
	for (size_t size : {1, 40, 9000, 300000, int(SaveFile::MAX_SIZE)})
		for (bool isNoise : {false, true}) {
			Bytes document(size, 7);
			if (isNoise)
				for (uint8_t& byte : document) byte = uint8_t((seed = seed * 1664525 + 1013904223) >> 24);
			const auto file = SaveFile::Pack(document);
			ASSERT_TRUE(file) << size;
			EXPECT_TRUE(SaveFile::Unpack(*file) == document) << size;
		}
	EXPECT_FALSE(SaveFile::Pack(Bytes(SaveFile::MAX_SIZE + 1)));
}

TEST(SaveFileTest, DamagedFilesAreSetAsideAndNeverOverwritten) {
	GameDataFolder folder;
	ConfigPersistent::LoadGameConfig();
	const auto path = folder.SaveFile("eaheerg");
	const std::string intact = ReadFile(path);

	std::vector<std::string> damaged;
	for (size_t length = 1; length < intact.size(); length++) damaged.push_back(intact.substr(0, length));
	for (size_t i = 0; i < intact.size(); i++) {
		std::string changed = intact;
		changed[i] = char(changed[i] ^ (1 << i % 8));
		damaged.push_back(changed);
	}
	for (const std::string& contents : damaged) {
		WriteFile(path, contents);
		const LogCapture log;
		ConfigPersistentData settings;
		if (FileIO::JSONLoadFile("eaheerg", settings)) continue;
		EXPECT_THAT(log.lines, ElementsAre(HasSubstr("eaheerg.savegame.bad")));
		EXPECT_FALSE(std::filesystem::exists(path));
		EXPECT_EQ(ReadFile(path.string() + ".bad"), contents);
	}
}

TEST(SaveFileTest, AFileThatCanNotBeOpenedIsLeftAlone) {
	GameDataFolder folder;
	ConfigPersistent::Saved().SetMusicVolume(0.25f);
	ConfigPersistent::SaveNOW();
	folder.Restart();

	// Permissions don't stop root, so run out of file descriptors instead.
	const LogCapture log;
	rlimit former;
	getrlimit(RLIMIT_NOFILE, &former);
	const rlimit noFiles{0, former.rlim_max};
	setrlimit(RLIMIT_NOFILE, &noFiles);
	ConfigPersistent::LoadGameConfig();
	setrlimit(RLIMIT_NOFILE, &former);

	ConfigPersistent::Saved().SetMusicVolume(1);
	ConfigPersistent::DoSaveNOWIfNeeded();
	EXPECT_THAT(log.lines, ElementsAre(HasSubstr("without saving")));
	folder.Restart();
	ConfigPersistent::LoadGameConfig();
	EXPECT_EQ(ConfigPersistent::Saved().MusicVolume(), 0.25f);
}

TEST(SaveFileTest, SpecialFilesAndUnsafeNamesFailCleanly) {
	GameDataFolder folder;
	const auto path = folder.SaveFile("eaheerg");
	ConfigPersistentData settings;
	EXPECT_FALSE(FileIO::JSONLoadFile("eaheerg", settings));
	EXPECT_EQ(std::filesystem::file_size(path), 0u);

	std::filesystem::remove(path);
	ASSERT_EQ(mkfifo(path.c_str(), 0600), 0);
	EXPECT_FALSE(FileIO::JSONLoadFile("eaheerg", settings));
	EXPECT_TRUE(FileIO::JSONSaveFile("eaheerg", settings));

	std::filesystem::remove(path);
	std::filesystem::create_directories(path / "inner");
	EXPECT_FALSE(FileIO::JSONLoadFile("eaheerg", settings));
	EXPECT_TRUE(FileIO::JSONSaveFile("eaheerg", settings));
	EXPECT_TRUE(FileIO::JSONLoadFile("eaheerg", settings));

	for (const char* name : {"", "..", "../out", "/tmp/out", "a/b", "a\\b", "line\nbreak"}) {
		EXPECT_FALSE(FileIO::JSONSaveFile(name, settings)) << name;
		EXPECT_FALSE(FileIO::JSONLoadFile(name, settings)) << name;
	}
}

TEST(SaveFileTest, LinksDoNotLeadOutOfTheFolder) {
	GameDataFolder folder;
	ConfigPersistentData settings;
	const auto path = folder.SaveFile("eaheerg"), elsewhere = folder.path / "elsewhere",
			   nowhere = folder.path / "nowhere";
	WriteFile(elsewhere, "precious");
	std::filesystem::create_directories(path.parent_path());
	std::filesystem::create_symlink(elsewhere, path.string() + ".tmp");
	std::filesystem::create_symlink(nowhere, path);
	EXPECT_FALSE(FileIO::JSONLoadFile("eaheerg", settings));
	EXPECT_TRUE(FileIO::JSONSaveFile("eaheerg", settings));
	EXPECT_TRUE(FileIO::JSONLoadFile("eaheerg", settings));
	EXPECT_EQ(ReadFile(elsewhere), "precious");
	EXPECT_FALSE(std::filesystem::exists(nowhere));
}

// A few kilobytes can decompress to a list with hundreds of thousands of entries.
TEST(SaveFileTest, ASmallFileCanNotFillTheMemory) {
	GameDataFolder folder;
	for (size_t entries : {100, 400'000}) {
		Bytes& document = FileIO::DocumentBuffer();
		document = Hex("00000000"
					   "045f4f42465f6163686965766564416368696576656d656e747300"
					   "00000000");
		for (size_t i = 0; i < entries; i++) document.insert(document.end(), {0x0a, 'x', 0});
		document.push_back(0);
		document.push_back(0);
		for (const auto& [at, length] :
			 {std::pair(size_t(0), document.size()), std::pair(size_t(31), document.size() - 32)})
			for (int i = 0; i < 4; i++) document[at + size_t(i)] = uint8_t(length >> 8 * i);
		ASSERT_TRUE(FileIO::SaveDocument("sffwdefault"));
		EXPECT_LT(std::filesystem::file_size(folder.SaveFile("sffwdefault")), 20'000u);
		folder.Restart();
		EXPECT_EQ(PlayerManager::Default()->GetAchievementCount(), entries == 100 ? 100 : 0);
	}
}

TEST(SaveFileTest, AFullDiskKeepsTheOldRecord) {
	GameDataFolder folder;
	ConfigPersistent::LoadGameConfig();
	const auto path = folder.SaveFile("eaheerg");
	const std::string old = ReadFile(path);
	ConfigPersistent::Saved().SetMusicVolume(0.25f);

	// The write fails after 100 bytes.
	const auto formerHandler = std::signal(SIGXFSZ, SIG_IGN);
	rlimit former, tight;
	getrlimit(RLIMIT_FSIZE, &former);
	tight = {100, former.rlim_max};
	setrlimit(RLIMIT_FSIZE, &tight);
	ConfigPersistent::DoSaveNOWIfNeeded();
	setrlimit(RLIMIT_FSIZE, &former);
	std::signal(SIGXFSZ, formerHandler);

	EXPECT_EQ(ReadFile(path), old);
	EXPECT_TRUE(ConfigPersistent::Saved().IsDirty());
	ConfigPersistent::DoSaveNOWIfNeeded();
	EXPECT_FALSE(ConfigPersistent::Saved().IsDirty());
	folder.Restart();
	ConfigPersistent::LoadGameConfig();
	EXPECT_EQ(ConfigPersistent::Saved().MusicVolume(), 0.25f);
}

TEST(SaveFileTest, WithoutAFolderTheGameGoesOn) {
	GameDataFolder folder;
	FileIO::SetDataFolder("/proc/self/nothing can be made here");
	ConfigPersistent::LoadGameConfig();
	EXPECT_EQ(ConfigPersistent::Saved().MusicVolume(), 0.75f);
	ASSERT_TRUE(PlayerManager::Default());
	PlayerManager::Default()->SetCredits(5);
	PlayerManager::TrySaveNow();
	EXPECT_TRUE(PlayerManager::Default()->IsDirty());
}
