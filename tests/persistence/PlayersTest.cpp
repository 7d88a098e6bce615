#include "engine/base/PerApp.h"
#include "persistence/ConfigPersistent.h"
#include "persistence/FileIO.h"
#include "persistence/GameRuntimeSetup.h"
#include "persistence/PlayerManager.h"
#include "support/GameDataFolder.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

using testing::ElementsAre;
using testing::IsEmpty;

static int creditsEvents;
static void CountCreditsEvent() { creditsEvents++; }

static void StartGame() {
	ConfigPersistent::LoadGameConfig();
	PlayerManager::Init();
}
static void QuitGame() {
	PlayerManager::TrySaveNow();
	ConfigPersistent::DoSaveNOWIfNeeded();
}

TEST(PlayersTest, NothingIsSavedBeforeTheGameIsInitialized) {
	GameDataFolder folder;
	GameRuntimeSetup::Get().isInitialized = false;
	StartGame();
	EXPECT_EQ(PlayerManager::Default(), nullptr);
	ConfigPersistent::Saved().SetSfxVolume(0);
	QuitGame();
	EXPECT_TRUE(std::filesystem::is_empty(folder.path));
}

TEST(PlayersTest, EverythingSurvivesThreeStarts) {
	GameDataFolder folder;
	StartGame();
	ASSERT_TRUE(PlayerManager::Default());
	PlayerBase& player = *PlayerManager::Default();
	EXPECT_EQ(player.Games().Pellucor().MaxShield(), 2);
	EXPECT_EQ(ConfigPersistent::Saved().GyroRate(), 120);

	// Creating a local player's record must not reset the steering.
	EXPECT_TRUE(PlayerManager::CreatePlayer("Arcade_0"));
	for (const char* name : {"Arcade_0", "", "/../out"}) EXPECT_FALSE(PlayerManager::CreatePlayer(name));
	ConfigPersistent::Saved().SetGyroMovementRange(0.9f);
	ConfigPersistent::Saved().SetGyroFlipMovementY(true);
	ConfigPersistent::Saved().SetMusicVolume(0.3f);
	player.SetCredits(250);
	player.SetDailyStartBonusLastAcceptedDate(KeshDateTime::FromSystemTime(1'700'000'000'123));
	player.AchieveNow_Put2UnreportedQueue("first");
	player.ScoreBoard_SetNewValue(120, "board");
	Player_Pellucor& game = player.Games().Pellucor();
	game.SetLastUsedWeaponPower("laser", 3);
	game.SetLastUsedWeaponPower("laser", 1);
	game.AddWeaponShootCount("laser");
	LevelData level = game.PersistentLevelData("level_thriller");
	level.SetHiScore(5000);
	level.SetHiScore(400);
	EXPECT_EQ(game.PersistentLevelData("level_thriller").HiScore(), 0);
	game.PersistentLevelData("level_thriller", level);
	game.PersistentEnemyData("turret", {"turret", 7, 1, 0});
	QuitGame();

	for (int start = 1; start <= 3; start++) {
		folder.Restart();
		StartGame();
		EXPECT_EQ(PlayerManager::GetUsernames(), (std::vector<std::string>{"Arcade_0", "default"}));
		PlayerBase& again = *PlayerManager::Default();
		EXPECT_EQ(again.Credits(), 250);
		EXPECT_EQ(again.CreditsEarnedEver(), 250);
		EXPECT_EQ(again.DailyStartBonusLastAcceptedDate().year, 2023);
		EXPECT_EQ(again.DailyStartBonusLastAcceptedDate().ms, 123);
		EXPECT_EQ(again.getUnreportedAchievements(), std::vector<std::string>{"first"});
		EXPECT_EQ(again.ScoreBoard_GetValue("board"), 120);
		Player_Pellucor& progress = again.Games().Pellucor();
		EXPECT_EQ(progress.GetLastUsedWeaponPower("laser"), 3);
		EXPECT_EQ(progress.GetWeaponShootCount("laser"), 1);
		EXPECT_EQ(progress.PersistentLevelData("level_thriller").HiScore(), 5000);
		EXPECT_EQ(progress.PersistentEnemyData("turret").killedCount, 7);
		EXPECT_EQ(ConfigPersistent::Saved().GyroMovementRange(), 0.9f);
		EXPECT_TRUE(ConfigPersistent::Saved().GyroFlipMovementY());
		EXPECT_EQ(ConfigPersistent::Saved().MusicVolume(), 0.3f);
		again.SetTotalCoinsWristed(start);
		QuitGame();
	}
}

TEST(PlayersTest, APlayerWithoutAFileDoesNotDropTheOthers) {
	GameDataFolder folder;
	StartGame();
	PlayerManager::Default()->SetCredits(77);
	PlayerManager::CreatePlayer("Arcade_0"); // not dirty, so it gets no file
	QuitGame();
	for (int start = 0; start < 3; start++) {
		folder.Restart();
		StartGame();
		EXPECT_EQ(PlayerManager::Default()->Credits(), 77);
		QuitGame();
	}
}

TEST(PlayersTest, ARecordSurvivesADamagedIndex) {
	GameDataFolder folder;
	StartGame();
	PlayerManager::CreatePlayer("Arcade_0");
	PlayerManager::GetPlayerByName("Arcade_0")->SetCredits(77);
	QuitGame();
	WriteFile(folder.SaveFile(std::string(GameRuntimeSetup::playersConfigFilename)), "damaged");
	folder.Restart();
	StartGame();
	EXPECT_TRUE(PlayerManager::CreatePlayer("Arcade_0"));
	EXPECT_EQ(PlayerManager::GetPlayerByName("Arcade_0")->Credits(), 77);
}

TEST(PlayersTest, ALostConfigurationGetsTheDefaultSteering) {
	GameDataFolder folder;
	StartGame();
	QuitGame();
	WriteFile(folder.SaveFile(GameRuntimeSetup::gameConfigFilename), "damaged");
	folder.Restart();
	StartGame();
	EXPECT_EQ(ConfigPersistent::Saved().GyroMovementRange(), 0.5f);
	EXPECT_EQ(ConfigPersistent::Saved().GyroRate(), 120);
}

TEST(PlayersTest, OnlyChangesAreSaved) {
	GameDataFolder folder;
	StartGame();
	QuitGame();
	std::filesystem::remove_all(folder.path / "GameData");
	PlayerManager::Default()->SetCredits(PlayerManager::Default()->Credits());
	ConfigPersistent::Saved().SetMusicVolume(0.75f);
	QuitGame();
	EXPECT_FALSE(std::filesystem::exists(folder.path / "GameData"));
	PlayerManager::Default()->SetCredits(3);
	QuitGame();
	EXPECT_TRUE(std::filesystem::exists(folder.SaveFile("sffwdefault")));
	EXPECT_TRUE(std::filesystem::exists(folder.SaveFile("iwnegs")));
	EXPECT_FALSE(std::filesystem::exists(folder.SaveFile("eaheerg")));
}

TEST(PlayersTest, ARecordThatEqualsItsFileIsNotWrittenAgain) {
	GameDataFolder folder;
	StartGame();
	QuitGame();
	const auto player = folder.SaveFile("sffwdefault"), index = folder.SaveFile("iwnegs"),
			   settings = folder.SaveFile("eaheerg");
	const auto writtenBySaving = [&] {
		std::vector files{player, index, settings};
		for (const auto& file : files) MarkAsOld(file);
		PlayerManager::Default()->Dirty();
		ConfigPersistent::Saved().Dirty();
		QuitGame();
		EXPECT_FALSE(PlayerManager::Default()->IsDirty() || ConfigPersistent::Saved().IsDirty());
		std::erase_if(files, [](const auto& file) { return !IsNew(file); });
		return files;
	};
	EXPECT_THAT(writtenBySaving(), IsEmpty());
	PlayerManager::Default()->SetCredits(7);
	EXPECT_THAT(writtenBySaving(), ElementsAre(player));
	std::filesystem::remove(settings);
	WriteFile(settings, "damaged by another program");
	EXPECT_THAT(writtenBySaving(), ElementsAre(settings));
}

static std::string Length(size_t n) { return {char(n), char(n >> 8), char(n >> 16), char(n >> 24)}; }
static const std::string NUL(1, 0);
static std::string Document(const std::string& members) { return Length(members.size() + 5) + members + NUL; }

// Writes a hand-made player index.
static void WriteList(const std::vector<std::string>& names) {
	std::string players;
	for (size_t i = 0; i < names.size(); i++)
		players += "\3" + std::to_string(i) + NUL +
				   Document("\2userName" + NUL + Length(names[i].size() + 1) + names[i] + NUL);
	const std::string document = Document("\4players" + NUL + Document(players));
	FileIO::DocumentBuffer().assign(document.begin(), document.end());
	ASSERT_TRUE(FileIO::SaveDocument("iwnegs"));
}

TEST(PlayersTest, UnsafeIndexesFallBackToTheDefaultPlayer) {
	const std::pair<std::vector<std::string>, std::vector<std::string>> cases[] = {
		{{"ann", "bob"}, {"ann", "bob"}},
		{{"ann", "bob", "ann"}, {"ann", "bob"}},
		{{}, {"default"}},
		{{"ann", ""}, {"default"}},
		{{"/../../escaped"}, {"default"}},
		{{"a\\b"}, {"default"}},
		{{std::string(5000, 'x')}, {"default"}},
		{std::vector<std::string>(100, "ann"), {"default"}},
	};
	for (const auto& [written, expected] : cases) {
		GameDataFolder folder;
		WriteList(written);
		StartGame();
		PlayerManager::Default()->SetCredits(1);
		QuitGame();
		EXPECT_EQ(PlayerManager::GetUsernames(), expected);
		for (const auto& entry : std::filesystem::directory_iterator(folder.path))
			EXPECT_EQ(entry.path().filename(), "GameData");
	}
}

TEST(PlayersTest, NoMorePlayersAreCreatedThanTheIndexMayHold) {
	GameDataFolder folder;
	StartGame();
	for (int i = 0; i < 100; i++) PlayerManager::CreatePlayer("Arcade_" + std::to_string(i));
	PlayerManager::Default()->SetCredits(1);
	const std::vector<std::string> names = PlayerManager::GetUsernames();
	QuitGame();
	folder.Restart();
	StartGame();
	EXPECT_EQ(PlayerManager::GetUsernames(), names);
}

TEST(PlayersTest, ARecordSurvivesAnEmptyIndex) {
	GameDataFolder folder;
	StartGame();
	PlayerManager::Default()->SetCredits(77);
	QuitGame();
	folder.Restart();
	WriteList({});
	StartGame();
	EXPECT_EQ(PlayerManager::Default()->Credits(), 77);
}

TEST(PlayersTest, CreditsAndScores) {
	GameDataFolder folder;
	PlayerBase player;
	creditsEvents = 0;
	PlayerDataPersistent::onCreditsAmountChanged().Add<&CountCreditsEvent>();
	player.SetCredits(10);
	player.SetCredits(25);
	player.SetCredits(25);
	player.SetCredits(-5);
	EXPECT_EQ(player.Credits(), 0);
	EXPECT_EQ(player.CreditsEarnedEver(), 25);
	EXPECT_EQ(creditsEvents, 3);

	player.ScoreBoard_SetNewValue(120, "board");
	player.ScoreBoard_SetNewValue(80, "board");
	player.ScoreBoard_EventReportedSuccess(80, "board");
	ASSERT_TRUE(player.getUnreportedBoards().Find("board"));
	EXPECT_EQ(*player.getUnreportedBoards().Find("board"), 120);
	player.ScoreBoard_EventReportedSuccess(120, "board");
	EXPECT_TRUE(player.getUnreportedBoards().IsEmpty());
	EXPECT_EQ(player.ScoreBoard_GetValue("board"), 120);

	player.SetUntilWristRest(600);
	EXPECT_EQ(player.UntilWristRest(), 500);
}
