// The interface to a service that stores achievements and scores. Each request calls its callback exactly once,
// immediately or frames later, always on the main thread.
#pragma once

#include <cstdint>
#include <functional>
#include <memory>
#include <string>
#include <vector>

class GamesService {
public:
	using Done = std::function<void(bool success)>;
	struct Achievement {
		std::string id;
		double percent = 0;
	};
	struct Score {
		std::string userID;
		int rank = 0;
		int64_t value = 0;
	};
	struct Profile {
		std::string id, userName;
	};
	enum class TimeSpan { Daily, Weekly, AllTime };
	enum class People { All, Friends };

	virtual ~GamesService() = default;

	virtual void Authenticate(Done done) = 0;
	virtual bool IsAuthenticated() const = 0; // as the service sees it
	virtual void SignOut() = 0;
	virtual std::string LocalUserName() const { return {}; } // empty while signed out

	virtual void ReportProgress(const std::string& id, double percent, Done done) = 0;
	virtual void LoadAchievements(std::function<void(const std::vector<Achievement>&)> done) = 0;
	virtual void ShowAchievements() = 0;

	virtual void ReportScore(int64_t score, const std::string& board, Done done) = 0;
	virtual void LoadScores(const std::string& board, int rows, People people, TimeSpan span,
							std::function<void(const std::vector<Score>&)> done) = 0;
	virtual void LoadProfiles(const std::vector<std::string>& ids,
							  std::function<void(const std::vector<Profile>&)> done) = 0;
	virtual void ShowLeaderboard(const std::string& board) = 0;

	// Called just before the players are saved. A service that writes its reports to disk does so only here, since a
	// slow disk would stop the game in flight.
	virtual void SaveReports() {}

	// LocalGamesService, until another is set.
	static GamesService& Current();
	static void Set(std::unique_ptr<GamesService> service);
};
