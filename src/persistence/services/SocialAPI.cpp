/*
 * Signs in to the games service and sends achievement and score reports, whose results come back
 * through callbacks. A send also tries to sign in; if that hasn't succeeded by the time the call
 * returns, nothing is sent and the report stays in the player's record for a later attempt. Flags
 * in one shared state keep a second login, a second score or the same achievement from being sent
 * while the first awaits its answer. The callbacks clear those flags on failure as well as on
 * success.
 */
#include "persistence/services/SocialAPI.h"

#include "core/containers/Strings.h"
#include "engine/base/Log.h"
#include "engine/base/PerApp.h"
#include "persistence/ConfigPersistent.h"
#include "persistence/PlayerManager.h"
#include "persistence/services/ADsManager.h"
#include "persistence/services/ServiceSetting.h"

#include <algorithm>
#include <set>

namespace {
struct Social {
	bool staticInitialized = false;
	bool authenticationRunning = false;
	bool authenticated = false;
	std::vector<GamesService::Achievement> retrieved;
	std::set<std::string> achievementsInFlight;
	bool isScoreInFlight = false;
};
Social& State() { return PerApp<Social>(); }

struct Defined {
	std::vector<Achievements::DefinedAchievement> all;

	Defined() {
		constexpr std::pair<const char*, int> points[] = {
			{"tutorials4", 10}, {"thriller5000", 20}, {"thriller10000", 30}, {"salder5000", 20}, {"salder10000", 30}};
		for (const auto& [key, pointsGet] : points) all.push_back({key, ServiceSetting(key), pointsGet});
	}
};

// Returns whether reports may be sent.
bool TrySignIn() {
	SocialAPI::SociaLogIn();
	return SocialAPI::IsAuthenticated();
}

void TryAchieve(PlayerBase& player, const std::string& id, double addPercent) {
	// The sign-in check comes first: an ID inserted without a report following it would have no
	// callback to erase it and would block later attempts.
	if (!TrySignIn() || !State().achievementsInFlight.insert(id).second) return;
	const auto known = std::ranges::find(State().retrieved, id, &GamesService::Achievement::id);
	// The percentage is added to what the service last returned: 40 known and 25 added report 65.
	// An unknown ID starts at 0, and the clamp keeps the sum within 100.
	const double reached = known == State().retrieved.end() ? 0 : known->percent;
	GamesService::Current().ReportProgress(id, std::clamp(reached + addPercent, 0.0, 100.0),
										   [&player, id](bool success) {
											   State().achievementsInFlight.erase(id);
											   if (success) player.Achieve_ReportedSuccess_RemoveFromUnreported(id);
										   });
}
} // namespace

namespace SocialAPI {
void DoFinalLoginToAll() {
	// exchange returns the old value, so only the first call gets past this line.
	if (std::exchange(State().staticInitialized, true)) return;
	ADsManager::TryInitADs();
	SociaLogIn();
}

bool IsAuthenticated() { return State().authenticated && !ConfigPersistent::Saved().IsSocialDisabled(); }

void SociaLogIn() {
	if (ConfigPersistent::Saved().IsSocialDisabled() || State().authenticationRunning) return;
	// The service may have ended the session.
	State().authenticated = State().authenticated && GamesService::Current().IsAuthenticated();
	if (State().authenticated) return;
	// Set before the call, because a callback that runs inside Authenticate would otherwise clear
	// the flag before it is set, leaving login blocked.
	State().authenticationRunning = true;
	GamesService::Current().Authenticate([](bool success) {
		State().authenticationRunning = false;
		State().authenticated = success;
		if (!success) return;
		// Fetches the progress that TryAchieve adds to; until a list has arrived, reports count
		// from 0.
		RetrieveAchievements();
		ConfigPersistent::Saved().SetHasLoggedInOnce(true);
	});
}

void SocialLogOut() {
	GamesService::Current().SignOut();
	State().authenticated = false;
}

void AchieveNow(std::string_view id, int percent) {
	PlayerBase* player = PlayerManager::Default();
	if (IsEmpty(id) || !player) return;
	player->AchieveNow_Put2UnreportedQueue(id);
	TryAchieve(*player, std::string(id), percent);
}

void TryAchievePending(PlayerBase& player, const std::string& id) { TryAchieve(player, id, 100); }

void ReportScore_Now(std::string_view board, int score) {
	PlayerBase* player = PlayerManager::Default();
	if (IsEmpty(board) || !player) return;
	player->ScoreBoard_SetNewValue(score, board);
	TryReportPendingScore(*player, std::string(board), score);
}

void TryReportPendingScore(PlayerBase& player, const std::string& board, int score) {
	// Only one score is in flight at a time, whatever its board; another one has to be sent again
	// later.
	if (State().isScoreInFlight || !TrySignIn()) return;
	State().isScoreInFlight = true;
	GamesService::Current().ReportScore(score, board, [&player, board, score](bool success) {
		State().isScoreInFlight = false;
		if (success) player.ScoreBoard_EventReportedSuccess(score, board);
	});
}

void RetrieveAchievements() {
	GamesService::Current().LoadAchievements([](const std::vector<GamesService::Achievement>& achievements) {
		// An empty answer leaves the earlier list in place.
		if (!achievements.empty()) State().retrieved = achievements;
	});
}

void ShowAchievementsUI() { GamesService::Current().ShowAchievements(); }
} // namespace SocialAPI

namespace Achievements {
const DefinedAchievement* Find(std::string_view key) {
	const auto& all = PerApp<Defined>().all;
	const auto found = std::ranges::find(all, key, &DefinedAchievement::key);
	return found == all.end() ? nullptr : &*found;
}

void debugValidateAchievements() {
	std::set<std::string_view> known;
	for (const DefinedAchievement& one : PerApp<Defined>().all)
		if (!known.insert(one.platformID).second)
			Log::Error(STR::Fast("Duplicate Achievement '", one.key, "' '", one.platformID, "'"));
}
} // namespace Achievements
