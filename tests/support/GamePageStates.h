// States of the pages that the sheets draw and the layout tests measure.
#pragma once

#include "game/flow/GameManager.h"
#include "support/GameWorld.h"
#include "ui/pages/GUI_Score.h"

#include <string>

// Gives every outside link an address for as long as it lives.
class AllLinks {
public:
	AllLinks();
	~AllLinks();

	static std::string AddressOf(std::string_view link);
};

// Both start at the main menu, and show it anew.
void BecomeRegularPlayer(GameWorld& world); // some twenty games in
void BecomeLargestPlayer(GameWorld& world); // nine-digit credits and scores, weapon level 17, stage 100

// Runs, without the menus.
void StartArmed(GameWorld& world, std::string_view level, int stage, std::string_view left, std::string_view right,
				int weaponLevel);
void CountInStatistics(GameManager::EncounterType type, std::string_view name, int times);
void BookKills(std::string_view enemy, int kills);            // pays for them too
void EndRun(GameWorld& world, GUI_Score::LevelResult result); // returns once the score page has slid in

// Each shows its page with the largest values and the longest texts. The offers need a video service.
void ShowLargestCountdown(GameWorld& world);
void ShowLargestHUD(GameWorld& world);
void ShowLargestScore(GameWorld& world);
void ShowLongestScoreList(GameWorld& world); // with every entry that it can have
