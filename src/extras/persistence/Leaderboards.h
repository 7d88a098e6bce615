// Asks the games service for score tables.
#pragma once

#include "persistence/services/GamesService.h"

#include <functional>
#include <string>
#include <vector>

namespace Leaderboards {
struct ScoreBoardEntry {
	std::string ID;
	int rank = 0;
	int64_t score = 0;
	std::string entryName;
	bool operator==(const ScoreBoardEntry&) const = default;
};
// Returns false while another request is in progress.
bool GetScores(const std::string& board, GamesService::TimeSpan span, GamesService::People people,
			   std::function<void(bool)> onDone);
void CancelScores();
const std::vector<ScoreBoardEntry>& retrievedScores();
void ShowLeaderboardUI(const std::string& board);
} // namespace Leaderboards
