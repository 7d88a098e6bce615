// What a finished game changes in the player's records.
#pragma once

#include "ui/pages/GUI_Score.h"

#include <string_view>

namespace ScoreBooking {
// Books the last played level's counters, credits, hi-score and cleared stage from GameManager::SummedScores. Returns
// whether the game beat an earlier hi-score; a level's first score is no record.
bool BookResult(GUI_Score::LevelResult result);

// Sends the level's hi-score and the achievements that it has reached to the games service.
void ReportScoresAndAchievements(std::string_view levelName);

// Raises the game's reward multiplier by one and pays the difference, once per game.
void PayVideoBonus();
} // namespace ScoreBooking
