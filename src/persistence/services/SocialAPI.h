// Achievements and scores on their way to the games service. Each is noted in the player's record first; what the
// service hasn't confirmed is sent again later.
#pragma once

#include "persistence/services/GamesService.h"

#include <string>
#include <string_view>
#include <vector>

class PlayerBase;

namespace SocialAPI {
void DoFinalLoginToAll(); // once per start, also for the other services
bool IsAuthenticated();
void SociaLogIn();
void SocialLogOut();

// Of the current player. Ids are the service's; an empty one is ignored.
void AchieveNow(std::string_view id, int percent);
void ReportScore_Now(std::string_view board, int score);
// Of whoever has them waiting.
void TryAchievePending(PlayerBase& player, const std::string& id);
void TryReportPendingScore(PlayerBase& player, const std::string& board, int score);

void RetrieveAchievements();
void ShowAchievementsUI();
}

namespace Achievements {
struct DefinedAchievement {
	std::string key, platformID;
	int pointsGet = 0;
};
const DefinedAchievement* Find(std::string_view key); // none for an unknown key
void debugValidateAchievements();                     // the service tells them apart by their ids alone
}

namespace Leaderboards {
struct ScoreBoardEntry {
	std::string ID;
	int rank = 0;
	int64_t score = 0;
	std::string entryName;
	bool operator==(const ScoreBoardEntry&) const = default;
};
// False while another table is on its way.
bool GetScores(const std::string& board, GamesService::TimeSpan span, GamesService::People people,
			   std::function<void(bool)> onDone);
void CancelScores();
const std::vector<ScoreBoardEntry>& retrievedScores();
void ShowLeaderboardUI(const std::string& board);
}
