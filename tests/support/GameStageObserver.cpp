/*
 * Compares the running game before and after each engine step and writes what it finds into the
 * report: statistics, two hashes of the created objects, and the rules that were broken.
 * BeforeFrame takes a snapshot of shield, items and near obstacles that AfterFrame measures
 * against, so the two must enclose exactly one step. Until the level has begun only modes and
 * pages are noted. From then on the recorders run before the checks, which read the meters, times
 * and level state left by the steps before them. AfterGame compares the collected modes and pages,
 * the pools and the booked reward once the tunnel has settled.
 */
#include "support/GameStageObserver.h"

#include "engine/canvas/Text.h"
#include "game/flow/GameManager.h"
#include "game/flow/LevelSetups.h"
#include "game/level/ai/AISetup.h"
#include "game/level/objects/LevelObject.h"
#include "game/player/Player.h"
#include "game/tunnel/World.h"
#include "game/tunnel/WorldBit.h"
#include "game/tunnel/WorldCreator.h"
#include "game/weapons/Projectiles.h"
#include "persistence/FileIO.h"
#include "persistence/PlayerManager.h"
#include "ui/hud/GUI_GameHUD.h"
#include "ui/screens/PanelManager.h"

#include <algorithm>
#include <bit>
#include <cmath>
#include <iomanip>
#include <sstream>

using Outcome = StageReport::Outcome;
using BossType = Logic_Base::BossType;

namespace {

// Reaches the roots and their direct children, but no deeper level of the hierarchy.
void ForEachObject(auto visit) {
	for (const LevelObjectBase* root : LevelObjectBase::activeMoverItems()) {
		visit(*root);
		for (const LevelObjectBase* child : root->childObjs) visit(*child);
	}
}

Vec3 PositionOf(const LevelObjectBase& object) { return object.GetCurrentFrameData().lastEvaluatedWPos; }

// FNV-1a, over the exact bits of the floats.
void AddToHash(uint32_t& hash, std::string_view name, std::initializer_list<float> values) {
	// Each letter and each float goes in as one 32-bit word, not byte by byte. Because bits are
	// hashed, even the smallest rounding difference changes the result, and so does the order of
	// the calls.
	const auto add = [&](uint32_t word) { hash = (hash ^ word) * 16777619u; };
	for (const char letter : name) add(letter);
	for (const float value : values) add(std::bit_cast<uint32_t>(value));
}

int Shield() { return GUI_GameHUD::instance()->CurShield(); }

int CollectedItemCount() {
	int count = 0;
	for (const auto& [name, collected] : GameManager::GetCollectedItemsInLevel()) count += collected;
	return count;
}

// The order of the tests matters: both boss walls also start with "wall" and would be counted as
// plain walls if the prefix were tested first. "laserwall" doesn't start with it and falls through
// to "beam", while "pyramid" ends up as "enemy". The results are literals, so they can serve as
// keys of the report's map, which stores only views.
std::string_view CauseOf(std::string_view obstacle) {
	if (obstacle == "wall_triangle_holed" || obstacle == "wall_hexagon") return "boss";
	if (obstacle.starts_with("wall")) return "wall";
	return obstacle == "laserwall" ? "beam" : "enemy";
}

// Tells a boss wall by its behaviour instead of its name: its AI has something to do in the Killed
// state. An object without an AI is none.
bool IsBossWall(const LevelObjectBase& object) {
	const AISetup* ai = object.debugGetAI();
	return ai && !ai->Actions(AISetup::LogicState::Killed).empty();
}

// Looks at the middle only: the tip of an open door grazes the floor or the ceiling.
bool DoesBossBlockTheTunnel() {
	constexpr float HALF_DEPTH = 3;
	const CrossSection middle = CrossSection::At({}).Widened(CrossSection::ROWS / 2 - 1);
	// Each wall is measured along its own path, 3 m to either side of it, so the answer doesn't
	// depend on how far away the ship is.
	return std::ranges::any_of(LevelObjectBase::activeMoverItems(), [&](const LevelObjectBase* object) {
		return IsBossWall(*object) && IsObstacle(*object) &&
			   !(middle & CrossSection::BlockedBy(*object, *object->PathLerper(), -HALF_DEPTH, HALF_DEPTH)).IsEmpty();
	});
}

// The kinds of object that the stage creates for any seed.
std::vector<std::string_view> PromisedKinds(const StagePlan& plan) {
	if (plan.level == LevelSetups::TutorialLevelName) {
		switch (plan.stage) {
		case 1: return {"credit", "shield", "recharge", "shieldincrease"};
		case 2: return {"practice"};
		case 3: return {"practice", "wall_square", "credit"};
		case 4: return {"pyramid", "wall_square", "credit"};
		default: return {"wall_square"};
		}
	}
	if (plan.level == LevelSetups::SalderrunLevelName) {
		switch (Logic_Base::GetBoss4Stage(plan.stage)) {
		case BossType::Block: return {"wall_square", "sentry"};
		case BossType::Door: return {"wall_triangle_holed"};
		case BossType::HexagonGrid: return {"wall_hexagon"};
		default: return {"event"};
		}
	}
	// An endless run has to be planned over at least ten stages before these kinds are demanded:
	// stage 0 to 25 qualifies, stage 0 to 5 doesn't.
	if (plan.level == LevelSetups::ThrillerLevelName && plan.lastStage >= plan.stage + 10)
		return {"wall_square", "laserport", "laserwall", "speedup", "slowdown"};
	// An empty list makes CheckContent demand nothing.
	return {};
}

} // namespace

// Must be constructed before the game starts, because the credits noted here are the base for the
// reward check. Plan, pilot and report are kept as references and have to outlive the observer.
// stage_ starts at the planned stage, so that CheckEndlessStage doesn't take the first one for a
// change.
StageObserver::StageObserver(const StagePlan& plan, const Autopilot& pilot, StageReport& report)
	: plan_(plan), pilot_(pilot), report_(report), frameSeconds_(float(plan.FrameSeconds())),
	  isArtMode_(plan.level == LevelSetups::ZenModeLevelName), creditsBefore_(PlayerManager::Default()->Credits()),
	  stage_(plan.stage) {}

// --- Every frame

void StageObserver::BeforeFrame() {
	// With the HUD hidden this is 0, so RecordHits gets no positive loss out of a shield value
	// from before the game.
	shieldBefore_ = GUI_GameHUD::instance()->IsVisible() ? Shield() : 0;
	itemsBefore_ = CollectedItemCount();
	nearObstacles_.clear();
	// Ids and names are kept instead of pointers, since an obstacle that is hit during the step is
	// no longer in the list afterwards.
	for (const LevelObjectBase* object : LevelObjectBase::activeMoverItems())
		if (IsObstacle(*object) && std::abs(MetersAhead(*object)) < 5)
			nearObstacles_.emplace_back(object->myCreationID, object->GetOrigObjectRefName());
}

void StageObserver::AfterFrame() {
	RecordModeAndPage();
	if (!HasLevelBegun() || report_.outcome != Outcome::Running) return;
	// Stands before the test for an active level, so that the shield lost in the very frame that
	// ends the game is still counted.
	RecordHits();
	if (!level_->ImStillActive()) return;

	RecordNewObjects();
	RecordProgress();
	CheckPositions();
	CheckLevelState();
	CheckBoss();
	CheckEndlessStage();
	CheckPassage();
}

void StageObserver::RecordModeAndPage() {
	// Adds a name only when it differs from the last one: a HUD shown for a thousand frames is one
	// entry, but a page that comes back later is listed again.
	const auto append = [](std::vector<std::string>& list, std::string_view name) {
		if (list.empty() || list.back() != name) list.emplace_back(name);
	};
	append(modes_, Logic::CurrentLogic()->idname);
	for (const std::string_view page : {"countdown", "gamehud", "zenhud", "score"}) {
		// A game started from the score page still shows that page at first; it would otherwise
		// head the list and break the order expected in AfterGame.
		const bool isFromLastGame = page == "score" && !HasLevelBegun();
		if (PanelManager::IsShowingPanel(page) && !isFromLastGame) append(pages_, page);
	}

	if (HasLevelBegun() || !Logic::isGameLogicRunningNow()) return;
	// The shared pointer keeps the level's logic alive after the mode has changed, so AfterFrame
	// can still ask whether it is active.
	level_ = Logic::CurrentLogic()->logic;
	const WorldBit& newest = *WorldCreator::world()->LastWorldBit();
	// The level counts as begun when the newest bit is its own, not as soon as its mode runs.
	// Setting firstBit_ is what makes HasLevelBegun true, and BitCount is 1 at that moment.
	if (level_->IsMine(newest)) firstBit_ = newest.bitGenerationIndex;
}

void StageObserver::RecordNewObjects() {
	// The limit stays fixed during the pass, as the visiting order needn't follow the ids.
	// Compared with the rising maximum, object 6 would be lost if object 7 were visited first.
	const int knownUpTo = lastCreationID_;
	ForEachObject([&](const LevelObjectBase& object) {
		if (object.myCreationID <= knownUpTo) return;
		lastCreationID_ = std::max(lastCreationID_, object.myCreationID);
		const std::string_view name = object.GetOrigObjectRefName();
		const Vec2 uv = object.GetMover() ? object.GetPosUV() : Vec2{};
		report_.created.push_back({name, uv});

		const Vec3 size = object.GetMeshOOBB().RawSize(), position = PositionOf(object);
		AddToHash(report_.layoutHash, name, {uv.x, uv.y, size.x, size.y});
		// frame_ is raised later, in RecordProgress, so objects found in the first recorded frame
		// are hashed with frame 0. Swapping the two calls would change this hash but not
		// layoutHash.
		AddToHash(report_.hash, name, {float(frame_), position.x, position.y, position.z});
	});
}

// A collision removes the obstacle in the same frame; shield lost without one was lost to a shot.
void StageObserver::RecordHits() {
	// Each near obstacle that has vanished accounts for one lost point, and the rest goes to
	// shots. If the shield falls from 5 to 2 while one "wall_square" disappears, that makes 1 x
	// wall and 2 x shot. A shield that grew gives a negative number and counts nothing.
	int lost = shieldBefore_ - Shield();
	for (const auto& [creationID, name] : nearObstacles_) {
		const auto& objects = LevelObjectBase::activeMoverItems();
		if (lost <= 0 || std::ranges::count(objects, creationID, &LevelObjectBase::myCreationID) > 0) continue;
		report_.hits[CauseOf(name)]++;
		lost--;
	}
	if (lost > 0) report_.hits["shot"] += lost;
}

void StageObserver::RecordProgress() {
	const double meters = Player::PlayerRealMeters();
	// The exchange stores the new distance and hands back the old one for the comparison.
	const bool hasMoved = meters > std::exchange(meters_, meters);
	// Standing at a boss isn't a stall, so the timer is held at 0 there and bossSeconds runs
	// instead; HasStalled has a separate limit for each.
	secondsWithoutProgress_ = hasMoved || Player::IsHeldByBoss() ? 0 : secondsWithoutProgress_ + frameSeconds_;
	if (Player::IsHeldByBoss()) report_.bossSeconds += frameSeconds_;
	// Multiplied from the frame count instead of summed up, so rounding errors don't pile up over
	// a long run: frame 90 at 60 frames per second is 1.5 s.
	report_.seconds = float(++frame_) * frameSeconds_;
	// At 60 frames per second this is every 30th frame. The integer division requires a frame rate
	// of at least 2.
	if (frame_ % (plan_.frameRate / 2) == 0)
		samples_.push_back({report_.seconds, float(meters), Player::CurSpeed(), Player::PlayerUV(), state_, Shield()});
}

bool StageObserver::HasStalled() const {
	// A finite level also has a limit for the whole run, 120 s plus the boss's time, so 300 s by
	// default. It catches a game that keeps moving but doesn't end. Needs level_, so it may be
	// called only after the level has begun.
	const bool isOverdue = !level_->LevelSettings.ImInfiniteMode() && report_.seconds > 120 + plan_.bossTimeLimit;
	return secondsWithoutProgress_ > 5 || report_.bossSeconds > plan_.bossTimeLimit || isOverdue;
}

void StageObserver::CheckPositions() {
	// Written so that NaN fails.
	Expect(Length(Player::Position()) < 300, "the player stays within 300 m of the origin");
	const World& world = *WorldCreator::world();
	// The near end lies behind the ship at a negative distance; the sign is turned so that both
	// ranges read as positive meters.
	const float behind = -world.NearLerper()->Distance2Player(), ahead = world.FarLerper()->Distance2Player();
	Expect(behind > 3 && behind < 15 && ahead > 90 && ahead < 120, "the tunnel surrounds the ship");
	ForEachObject([&](const LevelObjectBase& object) {
		Expect(Length(PositionOf(object)) < 500, "every object stays near the origin");
	});
	// Remembers the last meter at which the path was within 200 m of normal height. If it leaves
	// that band at meter 3000 and isn't back by meter 5000, the rule is broken.
	if (std::abs(Player::VirtualPosition().y) < 200) metersAtNormalHeight_ = meters_;
	Expect(meters_ - metersAtNormalHeight_ < 2000, "a path that climbs or sinks too far comes back");
}

// Counts both ends: with the first bit at index 40 and the newest at 51, the level has made 12
// bits.
int StageObserver::BitCount() const {
	return WorldCreator::world()->LastWorldBit()->bitGenerationIndex - firstBit_ + 1;
}

void StageObserver::CheckLevelState() {
	const BossMode before = std::exchange(state_, Logic_Base::curLevelState());
	const bool hasBoss = plan_.endsAtBoss && !level_->LevelSettings.ImInfiniteMode();
	const bool isPastEnd = hasBoss && BitCount() > level_->LevelSettings.levelLengthInBits;
	// The equality checks both directions, a boss that comes too early and one that comes too
	// late. With a length of 20 bits the state must be StillPlaying up to bit 20 and something
	// else from bit 21. Without a boss it must stay StillPlaying throughout.
	Expect((state_ != BossMode::StillPlaying) == isPastEnd,
		   "the boss arrives on the first bit past the stage's length");
	// Compares enum values, so it relies on BossMode being declared in the order in which the
	// states follow each other.
	Expect(state_ >= before && state_ != BossMode::BossEncountered, "the level state only moves forwards");
	// Overwritten until the boss arrives, then left alone, so CheckBoss can tell whether the
	// trigger was pulled after that.
	if (state_ == BossMode::StillPlaying) triggerPullsBeforeBoss_ = pilot_.TriggerPulls();
}

void StageObserver::CheckBoss() {
	const bool isBeaten = level_->IsEventFinished(LevelCreator::EventName_BossKilled);
	Expect(Player::TargetSpeed() > 0 || (state_ == BossMode::BossBattle && !isBeaten),
		   "only a live boss stops the player");
	Expect(state_ != BossMode::BossKilled || isBeaten, "the player can't pass a live boss");
	if (!isBeaten) return;

	// The negative start value makes this block run once, in the first frame in which the boss is
	// found beaten.
	if (secondsSinceBossEvent_ < 0) {
		secondsSinceBossEvent_ = 0;
		const BossType boss = Logic_Base::GetBoss4Stage(plan_.stage);
		// A door asks for a shot only if a button was created in this run; each other kind of boss
		// does so without that condition.
		const bool isArmed = boss == BossType::Door ? report_.CountCreated("button") > 0 : boss != BossType::None;
		if (plan_.level == LevelSetups::SalderrunLevelName && isArmed)
			Expect(pilot_.TriggerPulls() > triggerPullsBeforeBoss_, "a boss isn't beaten without a shot");
	}
	secondsSinceBossEvent_ += frameSeconds_;
	// The boss has half a second to open or burst before the tunnel must be clear.
	if (plan_.level == LevelSetups::SalderrunLevelName && secondsSinceBossEvent_ > 0.5f) // the extra levels' walls stay
		Expect(!DoesBossBlockTheTunnel(), "a beaten boss opens or bursts");
	// The speed may take up to 15 s to return, but must be back at once when the boss has been
	// passed.
	if (secondsSinceBossEvent_ > 15 || state_ == BossMode::BossKilled)
		Expect(Player::TargetSpeed() == level_->LevelSettings.curStageSpeed,
			   "the stage's speed returns after the boss");
}

void StageObserver::CheckEndlessStage() {
	if (plan_.level != LevelSetups::ThrillerLevelName) return;
	// Since the last check, not since BeforeFrame: at high speed the pilot looks so far ahead that it starts a stage.
	const float targetSpeedBefore = std::exchange(targetSpeed_, Player::TargetSpeed());
	const int stage = level_->GetLevelStageNum();
	// Integer division: a run begun at stage 3 is at stage 5 after 25 bits, since 25 / 12 is 2.
	Expect(stage == plan_.stage + BitCount() / 12, "a new stage begins every 12 bits");
	Expect(LevelCreator::ActiveCount() <= 3, "only one group's series run at a time");
	if (std::exchange(stage_, stage) == stage) return;

	const LevelSetup& level = LevelSetups::GetLevelStaticData(plan_.level);
	// Only the table's difference is added, so speed gained or lost through earlier items is
	// carried on. With a target of 30 and table values of 20 and 21 the new target is 31, not 21.
	const float expected = targetSpeedBefore + level.CalcSpeed4Level(stage) - level.CalcSpeed4Level(stage - 1);
	if (CollectedItemCount() == itemsBefore_) // an item may have changed the speed as well
		Expect(std::abs(Player::TargetSpeed() - expected) < 0.01f, "each stage raises the speed by the table's step");
	// Stages count from 0 in the code and from 1 on the screen, so stage 4 must read "Stage - 5".
	Expect(GUI_GameHUD::ShowInfoGetLabel()->GetText() == "Stage - " + std::to_string(stage + 1),
		   "the HUD names each new stage");
}

// Tracks every cell that some sequence of steering could have reached unhurt, whatever the pilot actually did. It looks
// one frame ahead, so that an obstacle counts even if the ship is about to destroy it by flying into it.
void StageObserver::CheckPassage() {
	if (plan_.pilot.takesSpeedUps) return; // at such a speed the ship can't always get aside in time
	// The reach of one frame may be less than a cell, so the remainder is carried over. At 0.3 m a
	// frame the fourth frame yields one cell and leaves 0.2 m.
	unspentReach_ += Autopilot::SIDE_SPEED * frameSeconds_;
	const int cells = ToInt(unspentReach_);
	unspentReach_ -= float(cells);
	// Widening has to come before the obstacles are cut out; the other way round it would spread
	// back into cells that an obstacle has just closed.
	reachable_ = reachable_.Widened(cells);

	constexpr float MAX_OBSTACLE_RADIUS = 12;
	const float step = Player::CurSpeed() * frameSeconds_;
	for (const LevelObjectBase* object : LevelObjectBase::activeMoverItems()) {
		// A cheap test that spares far objects the exact cut. It allows for an obstacle whose
		// middle is still ahead while its body already reaches the ship.
		if (!IsObstacle(*object) || std::abs(MetersAhead(*object)) > MAX_OBSTACLE_RADIUS) continue;
		// Covers the stretch flown in the next frame plus a margin: 0.8 m at 30 m/s and 60 frames
		// per second.
		reachable_ = reachable_ & ~CrossSection::BlockedBy(*object, *Player::PathLerper(), 0, step + 0.3f);
	}
	if (!reachable_.IsEmpty()) return;
	Fault("no way through at bit " + std::to_string(BitCount() - 4) + ", meter " + std::to_string(ToInt(meters_)));
	// Starts afresh, or the empty set would stay empty and raise a fault in each later frame.
	reachable_ = CrossSection::All();
}

// --- After the game

bool StageObserver::HasTunnelSettled() {
	const auto isOfCurrentMode = [](const WorldBit* bit) { return Logic::CurrentLogic()->logic->IsMine(*bit); };
	return std::ranges::all_of(WorldCreator::world()->Bits(), isOfCurrentMode) &&
		   Projectiles::activeProjectiles().empty();
}

void StageObserver::AfterGame() {
	using Names = std::vector<std::string>;
	const std::string level(plan_.level);
	// The whole lists are compared, so a repeated or additional mode or page fails as well as a
	// missing one.
	Expect(modes_ == (isArtMode_ ? Names{level, "mainmenu"} : Names{"calibrate", level, "score"}),
		   "the countdown, the level and the score mode follow each other");
	Expect(pages_ == (isArtMode_ ? Names{"zenhud"} : Names{"countdown", "gamehud", "score"}),
		   "the countdown, the HUD and the score page follow each other");

	Expect(LevelObjectBase::activeMoverItems().empty() && LevelObject::Pool().InUseCount() == 0,
		   "no object outlives the game");
	Expect(Locator::Pool().InUseCount() == 0 && Locator_Mover::Pool().InUseCount() == 0 &&
			   AISetup::Pool().InUseCount() == 0,
		   "objects return their locators and AI stacks to the pools");
	// The tunnel stays in place after the game and keeps its own lerpers: with 20 bits, up to 23
	// may be in use.
	const int tunnelLerpers = 3 + int(WorldCreator::world()->Bits().size()); // near, player, far, and one per bit
	Expect(Lerper::Pool().InUseCount() <= tunnelLerpers, "objects and series return their lerpers to the pool");
	Expect(LevelCreator::ActiveCount() == 0, "no series outlives the game");

	// A run that died or stalled may have ended before the promised objects were due, so it isn't
	// held to them.
	if (report_.outcome == Outcome::Won || report_.outcome == Outcome::Left) CheckContent();
	if (report_.outcome == Outcome::Won) CheckBooking();
}

void StageObserver::CheckContent() {
	if (isArtMode_) Expect(report_.created.empty(), "art mode has no objects");
	for (const std::string_view kind : PromisedKinds(plan_))
		if (report_.CountCreated(kind) == 0) Fault("no " + std::string(kind) + " was created");
}

void StageObserver::CheckBooking() {
	Expect(!plan_.endsAtBoss || state_ == BossMode::BossKilled, "a stage is won by passing its boss");
	PlayerBase& player = *PlayerManager::Default();
	// The equality also fails if the reward was paid twice or not at all.
	Expect(player.Credits() == creditsBefore_ + GameManager::SummedScores().CalcFinalReward(),
		   "the reward is paid once");

	// Loaded from the file into a separate object, so the next checks see what was written and not
	// what is in memory.
	PlayerBase saved;
	Expect(FileIO::JSONLoadFile(PlayerManager::SaveFilename4Username(player.userName), saved),
		   "the save file is readable");
	Expect(saved.Credits() == player.Credits(), "the reward is saved");
	// An earlier game may have cleared a higher stage, hence no equality.
	Expect(saved.Games().Pellucor().PersistentLevelData(plan_.level).MaxStageCleared() >= plan_.stage,
		   "the stage is saved as cleared");
}

// --- Faults

void StageObserver::Expect(bool holds, const char* rule) {
	if (!holds) Fault(std::string("expected that ") + rule);
}

void StageObserver::Fault(const std::string& text) {
	// The texts of Expect are fixed, so a rule broken in a hundred frames still gives one entry.
	if (std::ranges::find(report_.faults, text) == report_.faults.end()) report_.faults.push_back(text);
	Diagnose();
}

void StageObserver::Diagnose() {
	// The first diagnosis stays, because the state at the first fault tells more than that of the
	// faults that follow from it.
	if (!report_.diagnosis.empty()) return;
	std::ostringstream text;
	text << std::fixed << std::setprecision(1) << "  " << plan_.level << " stage " << plan_.stage << ", seed "
		 << plan_.seed << ", frame " << frame_ << ", " << LevelCreator::ActiveCount() << " series running\n";
	// Starts at the last 20 samples, about ten seconds: of 50 samples it prints 30 to 49. The
	// minimum keeps the unsigned subtraction from wrapping when there are fewer.
	for (size_t i = samples_.size() - std::min(samples_.size(), size_t(20)); i < samples_.size(); i++) {
		const Sample& sample = samples_[i];
		text << "  " << sample.seconds << " s: meter " << sample.meters << ", speed " << sample.speed << ", ship "
			 << sample.uv.x << " " << sample.uv.y << ", level state " << int(sample.state) << ", shield "
			 << sample.shield << "\n";
	}
	ForEachObject([&](const LevelObjectBase& object) {
		if (!object.IsPositionInitialized() || MetersAhead(object) > 60) return;
		// Turns the world position into the axes of the ship's path, so that z is the distance
		// ahead.
		const Vec3 local = Player::PathLerper()->RotInv() * (PositionOf(object) - Player::PathLerper()->Pos());
		text << "  " << object.GetOrigObjectRefName() << " at " << local.x << " " << local.y << " " << local.z
			 << ", health " << object.CurHealth() << ", structure " << object.myStructureID << "\n";
	});
	report_.diagnosis = text.str();
}
