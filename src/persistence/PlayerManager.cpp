/*
 * Holds the loaded players and moves them between memory and disk: an index file lists the names,
 * and each name has a record file of its own. Init loads them once the game is initialized. From
 * then on, losing focus triggers TrySaveNow, which writes the dirty records. Unconfirmed reports
 * are sent from a timer that works through the pending players and stops itself when none is left.
 */
#include "persistence/PlayerManager.h"

#include "core/runtime/ExecutionOrderPre.h"
#include "core/runtime/Tick.h"
#include "core/runtime/ZELThreading.h"
#include "engine/base/PerApp.h"
#include "persistence/FileIO.h"
#include "persistence/GameRuntimeSetup.h"
#include "persistence/RecordFields.h"
#include "persistence/services/SocialAPI.h"

#include <memory>
#include <set>

// Uses the code generated in PlayerBaseFields.cpp. The field table of PlayerBase isn't visible
// here, so these templates must not be instantiated in this file.
extern template bool ToBson(const PlayerBase&, std::vector<uint8_t>&);
extern template bool FromBson(std::span<const uint8_t>, PlayerBase&);

namespace {
constexpr const char* DEFAULT_USER = "default";
constexpr size_t MAX_PLAYERS = 64; // a longer list counts as damaged

// One entry of the index, not a list.
struct PlayerList {
	std::string userName;
};
struct PlayerList_Wrapper {
	std::optional<std::vector<PlayerList>> players;
};

struct Players {
	bool isInitialized = false;
	// Owned through pointers, so a record keeps its address when the list grows or is reordered.
	// The raw pointers in `pending` depend on that.
	std::vector<std::unique_ptr<PlayerBase>> all;
	std::vector<PlayerBase*> pending;
	Handle runningSocialFunc;
	Listeners<PlayerBase&> refresh, beforeSave;
};
Players& State() { return PerApp<Players>(); }
} // namespace

template<> struct StoredFields<PlayerList> {
	static constexpr auto table = std::tuple(StoredField("userName", &PlayerList::userName, WhenUnset::Null));
};
template<> struct StoredFields<PlayerList_Wrapper> {
	static constexpr auto table = std::tuple(StoredField("players", &PlayerList_Wrapper::players, WhenUnset::Null));
};

namespace {
// Checks the complete file name, as names also come from the index on disk. The empty name is
// refused separately because the prefix alone might pass.
bool IsUsableName(std::string_view userName) {
	return !userName.empty() && FileIO::IsUsableName(PlayerManager::SaveFilename4Username(userName));
}

// The saved players' names, each safe to use in a file name.
std::vector<std::string> LoadNames() {
	PlayerList_Wrapper index;
	const bool isLoaded = FileIO::JSONLoadFile(GameRuntimeSetup::playersConfigFilename, index);
	std::vector<std::string> names;
	bool isValid = isLoaded && index.players && !index.players->empty() && index.players->size() <= MAX_PLAYERS;
	if (isValid) {
		std::set<std::string_view> known;
		for (const PlayerList& player : *index.players) {
			// One unusable name rejects the whole index, and the names collected so far go unused.
			isValid = isValid && IsUsableName(player.userName);
			// A repeated name is skipped without rejecting the index: a, b, a loads a and b. Two
			// records with one name would overwrite each other's file.
			if (known.insert(player.userName).second) names.push_back(player.userName);
		}
	}
	if (isValid) return names;
	// The index loaded but failed the checks. It is set aside first, since SaveIndex writes to the
	// same name.
	if (isLoaded) FileIO::SetAside(GameRuntimeSetup::playersConfigFilename);
	return {DEFAULT_USER};
}

void SaveIndex() {
	PlayerList_Wrapper index{std::vector<PlayerList>()};
	for (const auto& player : State().all) index.players->push_back({player->userName});
	FileIO::JSONSaveFile(GameRuntimeSetup::playersConfigFilename, index);
}

void Save(PlayerBase& player) {
	// A failed write leaves the flag as it was, so a dirty record is tried again at the next
	// TrySaveNow.
	if (FileIO::JSONSaveFile(PlayerManager::SaveFilename4Username(player.userName), player)) player.ClearDirty();
}

// Returns true if there was no record to load, so the player is new.
bool LoadPlayer(const std::string& name) {
	PlayerBase& player = *State().all.emplace_back(std::make_unique<PlayerBase>());
	const bool isLoaded = FileIO::JSONLoadFile(PlayerManager::SaveFilename4Username(name), player);
	// Must follow the load, because the file has a userName too and the index decides.
	player.userName = name;
	if (!isLoaded) player.InitNewPlayer();
	player.Validate();
	if (!isLoaded) Save(player);
	return !isLoaded;
}

void OnFocusEvent(bool focus) {
	if (!focus) PlayerManager::TrySaveNow();
}

// Reports one achievement and one score of the first pending player. Players with nothing queued leave the list.
void onTryReportPendingSocial() {
	auto& pending = State().pending;
	if (!SocialAPI::IsAuthenticated()) return;
	while (!pending.empty()) {
		PlayerBase& player = *pending.front();
		// Copies, because a report confirmed during the calls below would remove entries from the
		// live queues.
		const std::vector<std::string> achievements = player.getUnreportedAchievements();
		const std::vector<std::string> boards = player.getUnreportedBoards().ToKeyArray();
		if (!achievements.empty()) SocialAPI::TryAchievePending(player, achievements.front());
		const bool hasScore = !boards.empty() && !boards.front().empty();
		if (hasScore)
			SocialAPI::TryReportPendingScore(player, boards.front(), player.getUnreportedBoards().At(boards.front()));
		// After a score, or an achievement when no score waits, the rest is left to the next tick.
		if (hasScore || (boards.empty() && !achievements.empty())) return;
		pending.erase(pending.begin());
	}
	State().runningSocialFunc.Stop();
}
} // namespace

namespace PlayerManager {
void Init() {
	Players& state = State();
	if (state.isInitialized || !GameRuntimeSetup::IsGameInitialized()) return;
	// Set before loading, since a refresh listener that calls Default would otherwise load the
	// players a second time.
	state.isInitialized = true;
	ExecutionOrderPre::FocusListeners().Add<&OnFocusEvent>();
	bool isAnyNew = false;
	for (const std::string& name : LoadNames()) isAnyNew |= LoadPlayer(name);
	if (isAnyNew) SaveIndex(); // only now is the list complete
	// By index, because a listener may create a player, which would invalidate the iterators of a
	// range-based loop.
	for (size_t i = 0; i < state.all.size(); i++) state.refresh.Raise(*state.all[i]);
}

PlayerBase* Default() {
	Init();
	if (PlayerBase* player = GetPlayerByName(DEFAULT_USER)) return player;
	return State().all.empty() ? nullptr : State().all.front().get();
}

PlayerBase* GetPlayerByName(std::string_view name) {
	for (const auto& player : State().all)
		if (player->userName == name) return player.get();
	return nullptr;
}

bool CreatePlayer(std::string_view userName) {
	Init();
	if (GetPlayerByName(userName) || !IsUsableName(userName) || State().all.size() >= MAX_PLAYERS) return false;
	auto player = std::make_unique<PlayerBase>();
	// A damaged index may have lost a player whose record still exists. Don't overwrite that with an empty one.
	const bool isKnown = FileIO::JSONLoadFile(SaveFilename4Username(userName), *player);
	player->userName = userName;
	if (isKnown) player->Validate();
	// Moving the pointer leaves the record where it is, so an address that Validate has queued
	// stays valid.
	PlayerBase& added = **State().all.insert(State().all.begin(), std::move(player));
	State().refresh.Raise(added);
	return true;
}

void RecentPlayer(const PlayerBase& player) {
	auto& all = State().all;
	const auto found = std::ranges::find(all, player.userName, [](const auto& one) { return one->userName; });
	// With A, B, C in the list and C as the recent player, the order becomes C, A, B. It reaches
	// the index file when a dirty player is next saved.
	if (found != all.end()) std::rotate(all.begin(), found, found + 1);
}

std::vector<std::string> GetUsernames() {
	std::vector<std::string> names;
	for (const auto& player : State().all) names.push_back(player->userName);
	return names;
}

std::string SaveFilename4Username(std::string_view userName) {
	return GameRuntimeSetup::playerPersistentPart1 + std::string(userName);
}

void TrySaveNow() {
	if (!GameRuntimeSetup::IsGameInitialized()) return;
	GamesService::Current().SaveReports(); // first, since a saved report leaves the player's queue
	bool isAnySaved = false;
	for (size_t i = 0; i < State().all.size(); i++) {
		PlayerBase& player = *State().all[i];
		State().beforeSave.Raise(player);
		if (!player.IsDirty()) continue;
		Save(player);
		isAnySaved = true;
	}
	if (isAnySaved) SaveIndex();
}

Listeners<PlayerBase&>& callPlayerRefresh() { return State().refresh; }
Listeners<PlayerBase&>& listenersOnBeforeSave() { return State().beforeSave; }

void StartPendingSending4Player(PlayerBase& player) {
	auto& pending = State().pending;
	if (std::ranges::find(pending, &player) == pending.end()) pending.push_back(&player);
	Handle& running = State().runningSocialFunc;
	if (running.IsRunning()) return;
	// One handle serves both stages: the delayed call replaces it with the repeating timer's.
	// IsRunning therefore prevents a second timer during the delay as well, and Stop ends the
	// repetition.
	running = ZELThreading::InvokeSecondsDelayed(4, [] {
		State().runningSocialFunc =
			ZELThreading::InvokeInterval(Tick::FrameCountBySeconds(5), &onTryReportPendingSocial);
	});
}
} // namespace PlayerManager
