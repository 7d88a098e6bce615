#include "persistence/services/LocalGamesService.h"

#include "engine/base/PerApp.h"
#include "persistence/FileIO.h"
#include "persistence/RecordFields.h"

#include <algorithm>
#include <utility>

template<> struct StoredFields<LocalGamesService::Record> {
	static constexpr auto table = std::tuple(StoredField("achievements", &LocalGamesService::Record::achievements),
											 StoredField("scores", &LocalGamesService::Record::scores));
};

namespace {
constexpr const char *FILE_NAME = "achievements", *USER = "local";
constexpr const char* USER_NAME = "You";

struct Service {
	std::unique_ptr<GamesService> current = std::make_unique<LocalGamesService>();
};
} // namespace

GamesService& GamesService::Current() { return *PerApp<Service>().current; }
void GamesService::Set(std::unique_ptr<GamesService> service) { PerApp<Service>().current = std::move(service); }

void LocalGamesService::Authenticate(Done done) {
	if (unsaved_.empty()) FileIO::JSONLoadFile(FILE_NAME, record_); // else the file is older
	isSignedIn_ = true;
	done(true);
}

void LocalGamesService::SaveReports() {
	if (unsaved_.empty() || !FileIO::JSONSaveFile(FILE_NAME, record_)) return; // a failed save is tried again
	for (const Done& done : std::exchange(unsaved_, {})) done(true);
}

std::string LocalGamesService::LocalUserName() const { return isSignedIn_ ? USER_NAME : ""; }

void LocalGamesService::ReportProgress(const std::string& id, double percent, Done done) {
	float& reached = record_.achievements[id];
	reached = std::max(reached, float(percent));
	unsaved_.push_back(std::move(done));
}

void LocalGamesService::LoadAchievements(std::function<void(const std::vector<Achievement>&)> done) {
	std::vector<Achievement> achievements;
	for (const auto& [id, percent] : record_.achievements) achievements.push_back({id, percent});
	done(achievements);
}

void LocalGamesService::ReportScore(int64_t score, const std::string& board, Done done) {
	int32_t& best = record_.scores[board];
	best = std::max(best, int32_t(std::min<int64_t>(score, INT32_MAX)));
	unsaved_.push_back(std::move(done));
}

void LocalGamesService::LoadScores(const std::string& board, int, People, TimeSpan,
								   std::function<void(const std::vector<Score>&)> done) {
	const int32_t* best = record_.scores.Find(board);
	done(best ? std::vector<Score>{{USER, 1, *best}} : std::vector<Score>());
}

void LocalGamesService::LoadProfiles(const std::vector<std::string>& ids,
									 std::function<void(const std::vector<Profile>&)> done) {
	std::vector<Profile> profiles;
	for (const std::string& id : ids) profiles.push_back({id, USER_NAME});
	done(profiles);
}

namespace {
struct Screens {
	void (*showAchievements)() = [] {};
};
} // namespace

void LocalGamesService::ShowAchievements() { PerApp<Screens>().showAchievements(); }
void LocalGamesService::SetAchievementsScreen(void (*show)()) { PerApp<Screens>().showAchievements = show; }
