#pragma once

#include "core/containers/OrderedMap.h"
#include "persistence/services/GamesService.h"

// Stores achievements and scores in a local file. It is always available, and confirms a report once that is saved.
class LocalGamesService : public GamesService {
public:
	struct Record {
		OrderedMap<std::string, float> achievements; // per cent
		OrderedMap<std::string, int32_t> scores;     // the best per leaderboard
	};

	void Authenticate(Done done) override;
	bool IsAuthenticated() const override { return isSignedIn_; }
	void SignOut() override { isSignedIn_ = false; }
	std::string LocalUserName() const override;

	void ReportProgress(const std::string& id, double percent, Done done) override;
	void LoadAchievements(std::function<void(const std::vector<Achievement>&)> done) override;
	void ShowAchievements() override;
	static void SetAchievementsScreen(void (*show)()); // the game provides the page

	void ReportScore(int64_t score, const std::string& board, Done done) override;
	void LoadScores(const std::string& board, int rows, People people, TimeSpan span,
					std::function<void(const std::vector<Score>&)> done) override;
	void LoadProfiles(const std::vector<std::string>& ids,
					  std::function<void(const std::vector<Profile>&)> done) override;
	void ShowLeaderboard(const std::string&) override {}

	void SaveReports() override;

private:
	Record record_;
	std::vector<Done> unsaved_; // the callbacks of reports that aren't in the file yet
	bool isSignedIn_ = false;
};
