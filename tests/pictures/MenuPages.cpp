// The pages outside a run, over the real tunnel. `page-*-full` has the largest values and every optional element.
#include "game/flow/GameManager.h"
#include "game/flow/LevelSetups.h"
#include "game/weapons/PlayerWeaponSetups.h"
#include "persistence/PlayerManager.h"
#include "persistence/services/ServiceSetting.h"
#include "persistence/services/SocialAPI.h"
#include "pictures/Pictures.h"
#include "support/GameWorld.h"
#include "ui/pages/GUI_Overlay.h"

namespace {
void SetRecord(std::string_view level, int hiScore, int maxStageCleared) {
	LevelData record = GameManager::Progress().PersistentLevelData(level);
	record.SetHiScore(hiScore);
	record.SetMaxStageCleared(maxStageCleared);
	record.OBF_hiScoreWeaponLeft = "particles";
	record.OBF_hiScoreWeaponRight = "missile";
	GameManager::Progress().PersistentLevelData(level, record);
}

// A player some twenty games in, back at the menu.
void MakeRegular(GameWorld& world) {
	PlayerManager::Default()->SetCredits(340);
	GameManager::Progress().SetGamesStartedCount(20);
	PlayerWeaponSetups::GetSetup("pulser").SetRawWeaponLevel(4);
	PlayerWeaponSetups::GetSetup("particles").SetRawWeaponLevel(1);
	SetRecord(LevelSetups::TutorialLevelName, 620, 3);
	SetRecord(LevelSetups::ThrillerLevelName, 8450, -1);
	SetRecord(LevelSetups::SalderrunLevelName, 4310, 3);
	for (const char* key : {"tutorials4", "thriller5000"})
		SocialAPI::AchieveNow(Achievements::Find(key)->platformID, 100);
	world.OpenLevel(LevelSetups::SalderrunLevelName).Tap("Back").FlyFor(4);
}

void MakeExtreme(GameWorld& world) {
	for (const char* link :
		 {"facebook", "twitter", "instagram", "tumblr", "youtube", "website", "privacy", "othergame", "support"})
		SetServiceSetting(link, "https://example.invalid");
	for (const auto& weapon : PlayerWeaponSetups::hackGetRawWeapons()) weapon->SetRawWeaponLevel(17);
	SetRecord(LevelSetups::SalderrunLevelName, 999'999'999, 98);
	MakeRegular(world);
	PlayerManager::Default()->SetCredits(999'999'999);
}

void Shoot(SheetApp& app, GameWorld& world, std::string_view part = {}) {
	world.FlyFor(1);
	app.Save(part);
}

const PictureSheet menu("page-menu", [](SheetApp& app) {
	GameWorld world(app);
	Shoot(app, world.FlyFor(8), "first");
	MakeRegular(world);
	Shoot(app, world);
	MakeExtreme(world);
	Shoot(app, world, "full");
});

const PictureSheet levels("page-levels", [](SheetApp& app) {
	GameWorld world(app);
	MakeRegular(world);
	Shoot(app, world.OpenLevel(LevelSetups::SalderrunLevelName));
	for (const char* part : {"art", "tutorial", "endless"}) Shoot(app, world.Tap("NextLevel"), part);
	MakeExtreme(world.Tap("Back"));
	Shoot(app, world.Tap("Start"), "full");
});

const PictureSheet weapons("page-weapons", [](SheetApp& app) {
	GameWorld world(app);
	MakeRegular(world);
	Shoot(app, world.Tap("Start").Tap("Continue"));
	Shoot(app, world.Tap("LeftHand/Next").Tap("RightHand/Next"), "locked");
	MakeExtreme(world.Tap("Back").Tap("Back"));
	Shoot(app, world.Tap("Start").Tap("Continue").Tap("LeftHand/Next").Tap("RightHand/Next"), "full");
});

const PictureSheet config("page-config", [](SheetApp& app) {
	GameWorld world(app);
	MakeRegular(world);
	Shoot(app, world.Tap("MainMenu/Config"));
	Shoot(app, world.Tap("ControlsTab").Tap("FlipAimY"), "controls");
	Shoot(app, world.Tap("SocialTab"), "social");
	Shoot(app, world.Tap("MoreTab"), "more");
	MakeExtreme(world.Tap("Config/Menu"));
	Shoot(app, world.Tap("MainMenu/Config").Tap("SocialTab"), "social-full");
	Shoot(app, world.Tap("MoreTab"), "more-full");
});

const PictureSheet credits("page-credits", [](SheetApp& app) {
	GameWorld world(app);
	MakeRegular(world);
	Shoot(app, world.Tap("MainMenu/Config").Tap("MoreTab").Tap("More/Credits").FlyFor(7));
});

const PictureSheet achievements("page-achievements", [](SheetApp& app) {
	GameWorld world(app);
	MakeRegular(world);
	Shoot(app, world.Tap("MainMenu/Achievements"));
});

const PictureSheet popups("page-popup", [](SheetApp& app) {
	GameWorld world(app);
	MakeRegular(world);
	GUI_Overlay::instance()->ShowDailyBonus(true);
	Shoot(app, world, "daily");
	world.Tap("Maybe");
	GUI_Overlay::TryShowAppRater();
	Shoot(app, world, "rating");
});
}
