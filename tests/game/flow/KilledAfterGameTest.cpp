// A save replaces the file atomically (see KilledWhileSavingTest), so a kill leaves whatever the last save wrote. These
// tests read the file around every save from a game's end to the start of the next.
#include "game/flow/GameManager.h"
#include "game/flow/LevelSetups.h"
#include "game/player/Player.h"
#include "persistence/FileIO.h"
#include "persistence/PlayerManager.h"
#include "persistence/services/SocialAPI.h"
#include "support/GameAutopilot.h"
#include "support/GameWorld.h"
#include "ui/screens/PanelManager.h"

#include <gmock/gmock.h>

#include <map>

namespace {

constexpr std::string_view LEVEL = LevelSetups::SalderrunLevelName;

// Everything that the end of a game books.
using Booking = std::map<std::string, int>;

Booking BookingOf(PlayerBase& player) {
	Player_Pellucor& progress = player.Games().Pellucor();
	const LevelData level = progress.PersistentLevelData(LEVEL);
	return {{"credits", player.Credits()},
			{"hi-score", level.HiScore()},
			{"has hi-score weapons", !level.OBF_hiScoreWeaponLeft.empty() || !level.OBF_hiScoreWeaponRight.empty()},
			{"has achievement", player.HasAchievement(Achievements::Find("salder5000")->platformID)},
			{"stage cleared", level.MaxStageCleared()},
			{"wins", progress.GamesFinishedSuccessCount()},
			{"deaths", progress.GamesFinishedDiedCount()},
			{"games until an ad", player.ForcedADCounter()}};
}

Booking SavedBooking() {
	PlayerBase saved;
	EXPECT_TRUE(FileIO::JSONLoadFile(PlayerManager::SaveFilename4Username(PlayerManager::Default()->userName), saved));
	return BookingOf(saved);
}

// Lists the different bookings that have been on disk. Each save's result is read before the next one replaces it.
class DiskHistory {
public:
	DiskHistory() { PlayerManager::listenersOnBeforeSave().Add<&DiskHistory::BeforeSave>(this); }
	~DiskHistory() { PlayerManager::listenersOnBeforeSave().Remove<&DiskHistory::BeforeSave>(this); }

	const std::vector<Booking>& Read() {
		if (Booking saved = SavedBooking(); bookings_.empty() || bookings_.back() != saved) bookings_.push_back(saved);
		return bookings_;
	}

private:
	void BeforeSave(PlayerBase&) { Read(); }

	std::vector<Booking> bookings_;
};

struct Ending {
	const char* name;
	void (*cause)(GameWorld&);
};
const Ending ENDINGS[] = {
	{"a win", [](GameWorld&) {}},
	{"a death", [](GameWorld&) { GameManager::PlayerDamage(DamageType::Collision_Laser, 1'000'000); }},
	{"END RUN", [](GameWorld& world) { world.Tap("PauseButton").Tap("EndRun"); }},
};

// `savesEveryFrame` covers the save that hiding the window may cause at any moment.
void ExpectOldOrNewRecord(const Ending& ending, bool savesEveryFrame) {
	GameWorld world;
	world.Start(LEVEL).FlyFor(1);
	GameManager::GiveScore_AsExtraBonus(6000, 10, nullptr); // enough for an achievement
	const Booking before = BookingOf(*PlayerManager::Default());
	DiskHistory disk;
	disk.Read();

	Autopilot pilot;
	const auto playUntil = [&](std::string_view page) {
		const auto step = [&] {
			pilot.Update();
			if (savesEveryFrame && !Player::IsPlayerAliveAndActive()) PlayerManager::TrySaveNow();
			return PanelManager::IsShowingPanel(page);
		};
		ASSERT_TRUE(world.Engine().StepUntil(step, 60)) << page;
	};
	ending.cause(world);
	playUntil(PanelManager::common_Score);
	const Booking after = BookingOf(*PlayerManager::Default());
	EXPECT_GT(after.at("credits"), before.at("credits"));

	world.FlyFor(3);
	EXPECT_EQ(SavedBooking(), after) << "the score page saves";
	world.Tap("Score/Next");
	playUntil(PanelManager::common_GameHUD);
	EXPECT_THAT(disk.Read(), testing::ElementsAre(before, after));
}

} // namespace

TEST(KilledAfterGameTest, TheFileHoldsTheOldRecordOrTheNewOne) {
	for (const Ending& ending : ENDINGS) {
		for (const bool savesEveryFrame : {false, true}) {
			SCOPED_TRACE(std::string(ending.name) + (savesEveryFrame ? ", saving every frame" : ""));
			ExpectOldOrNewRecord(ending, savesEveryFrame);
		}
	}
}
