// Reports achievements and scores to the games service. Each is queued in the player's record first and resent until
// the service confirms it.
#pragma once

#include "persistence/services/GamesService.h"

#include <string>
#include <string_view>

class PlayerBase;

namespace SocialAPI {
void DoFinalLoginToAll(); // once per start; also initializes the video service
bool IsAuthenticated();   // false while the player has switched the service off
void SociaLogIn();
void SocialLogOut();

// For the current player. IDs are the service's; an empty one is ignored.
void AchieveNow(std::string_view id, int percent);
void ReportScore_Now(std::string_view board, int score);
// Resend a report from the given player's queue.
void TryAchievePending(PlayerBase& player, const std::string& id);
void TryReportPendingScore(PlayerBase& player, const std::string& board, int score);

void RetrieveAchievements();
void ShowAchievementsUI();
} // namespace SocialAPI

namespace Achievements {
struct DefinedAchievement {
	std::string key, platformID;
	int pointsGet = 0;
};
const DefinedAchievement* Find(std::string_view key); // null for an unknown key
void debugValidateAchievements();                     // logs duplicate platform IDs
} // namespace Achievements
