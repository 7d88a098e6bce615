#include "game/modes/Logic_Base.h"

#include "game/flow/GameManager.h"
#include "game/player/Player.h"
#include "game/tunnel/TunnelManager.h"
#include "game/tunnel/World.h"
#include "game/tunnel/WorldBit.h"
#include "game/tunnel/WorldCreator.h"
#include "math/ZELMathf.h"

namespace {
// The heights above or below the origin at which the path starts and stops being steered back.
constexpr float RestoreOrigoDist2Center = 100, RestoreOrigoStopAtDist = 20;
constexpr float OrigoFixingBitCount = 1 / 3.0f; // the share of the correcting turn that one bit makes

struct LogicState {
	int nextUniqueID = 10;
	Logic_Base::BossMode curLevelState = Logic_Base::BossMode::StillPlaying;
	Logic_Base* currentEventOwner = nullptr; // the mode whose bits the far lerper is in
};
LogicState& State() { return PerApp<LogicState>(); }
} // namespace

Logic_Base::BossMode& Logic_Base::curLevelState() { return State().curLevelState; }

Logic_Base::Logic_Base() { visualSetups.reserve(30); }

Logic_Base::~Logic_Base() {
	if (DroppingPerApp()) return;
	StopListening();
	if (State().currentEventOwner == this) State().currentEventOwner = nullptr;
}

bool Logic_Base::ImStillActive() const { return Logic::CurrentLogic()->logic.get() == this; }

bool Logic_Base::IsMine(const WorldBit& wbit) const {
	return wbit.bitSetup_Shared && wbit.bitSetup_Shared->ownerLogic.get() == this;
}

bool Logic_Base::IsFirstEvent(const Lerper& eventLerper, Lerper::LerperEvent eve) {
	return eve == Lerper::LerperEvent::Series_Started && eventLerper.lerperType == Lerper::LerperType::Far;
}

// --- Activation

void Logic_Base::InitAndActivate(const Logic::ActivationSettings& useSettings) {
	_myCreationIndex = State().nextUniqueID++;
	ListenToLerpers();
	InitFromSetup(useSettings);
	curLevelState() = BossMode::StillPlaying;
	InitAndPrepare();
}

void Logic_Base::ListenToLerpers() {
	const World& world = *WorldCreator::world();
	listenedTo_ = {world.NearLerper(), world.PlayerLerper(), world.FarLerper()};
	for (Lerper* lerper : listenedTo_) lerper->listeners.Add<&Logic_Base::onLerperEvent>(this);
}

void Logic_Base::StopListening() {
	for (Lerper* lerper : std::exchange(listenedTo_, {})) lerper->listeners.Remove<&Logic_Base::onLerperEvent>(this);
}

void Logic_Base::InitFromSetup(const Logic::ActivationSettings& useSettings) {
	imGameLogic = useSettings.imGame;
	storedInitSettings_HACK = useSettings;
	LevelSettings = useSettings.nextSetupInfo
						? useSettings.nextSetupInfo->CalcLevelSettings4Difficulty(useSettings.nextStageIndex)
						: LevelDifficultyValues::RandomSeeds();

	// The two boss streams keep their default seeds, so they start the same in every game.
	using enum RandomGenerator;
	const auto& level = LevelSettings;
	const std::pair<RandomGenerator, int> seeds[] = {
		{Walls_1st, level.seedWalls},
		{Walls_2nd, level.seedWalls},
		{Enemy_1st, level.seedEnemy},
		{Enemy_2nd, level.seedEnemy},
		{Item_1st, level.seedItems},
		{Item_2nd, level.seedItems},
		{Turns_1st, level.seedTurns},
		{Turns_2nd, level.seedTurns},
		{Visual_1st, level.seedVisuals},
		{Visual_2nd, level.seedVisuals},
		{Random_1, ZELMathf::Mod(int(uint32_t(level.seedItems) + uint32_t(level.seedVisuals)), 59262)}};
	for (const auto& [stream, seed] : seeds) randomGenerators->InitSeed(stream, seed);
}

void Logic_Base::onBeforeFirstBit2() {
	RandomCurrent::SetGenerator(randomGenerators);
	if (imGameLogic) commonGameLevelBeforeFirstBitSetup();
	onBeforeFirstBit();
	logicFirstBitHasBeenCreated = true;
	metersTravelledSinceLastTick = 0;
}

void Logic_Base::commonGameLevelBeforeFirstBitSetup() {
	GameManager::FirstGameLogicBitHasBeenCreated_TheGameStartsNow();
	SetInitialDefaultSpeed(LevelSettings.curStageSpeed);
	WorldCreator::NewTunnelDim({LevelSettings.tunnelDimensions});
	Player::SetLevelTotalPreviousBitsSummedMeters(0);
	Player::Activate();
	GameManager::TunnelMetersResetForNewGame(LevelSettings.levelLengthInMeters, LevelSettings.ImInfiniteMode());
}

void Logic_Base::SetInitialDefaultSpeed(float spd) {
	TunnelManager::SetNewGameSpeed(spd, TunnelManager::GameLevelInitialSpeed);
	TunnelManager::StoreCurrentSpeedTargetAsDefault();
}

void Logic_Base::AddSpeedToCurrentStage(float spd) { SetInitialDefaultSpeed(Player::TargetSpeed() + spd); }

// --- Per bit and per frame

BitSetup* Logic_Base::OnRequestBit() {
	const int bitIndex = ++bitsRequestedCounter;
	if (bitIndex == 1) onBeforeFirstBit2();

	if (Logic::isGameLogicRunningNow()) {
		const bool isPastEnd = !LevelSettings.ImInfiniteMode() && bitIndex > LevelSettings.levelLengthInBits;
		if (isPastEnd && curLevelState() == BossMode::StillPlaying)
			LevelSettings.scorePerBit = LevelSettings.baseScorePerMeterTravelled = 0;
		onGameOnlyBitCreatorFrom1(bitIndex);
	}
	onRequestDecorationEveryBitsFrom1(bitIndex);
	visualComposite_Recycle.StepAndTriggerVisualEvents(visualSetups);
	if (!LevelSettings.ImInfiniteMode()) GameManager::SumLevelScore_PerEachBitCreated(LevelSettings.scorePerBit);

	lastBit_AutoRecycled = onRequestBit_Shared();
	return lastBit_AutoRecycled;
}

CountedRef<BitSetup> Logic_Base::MakeBit(BitType type) {
	if (!lastTurn_AutoRecycled) lastTurn_AutoRecycled = TurnSetup::NewTurn_Straight(0);
	return BitSetup::NewBitSetup(shared_from_this(), type, lastTurn_AutoRecycled, visualSetups);
}

void Logic_Base::UpdateCurrentLogicTick(float) {
	if (!imGameLogic || !logicFirstBitHasBeenCreated) return;
	const double meters = Player::PlayerRealMeters();
	GameManager::UpdateTunnelAdvancedMeters(meters);
	if (!LevelSettings.ImInfiniteMode()) return; // finite levels score per bit
	const double flown = meters - std::exchange(metersTravelledSinceLastTick, meters);
	GameManager::SumLevelScore_PerMeterReached(calcScore4Meter(flown));
}

double Logic_Base::calcScore4Meter(double metersTravelled) const {
	if (metersTravelled < 0) return 0;
	const double base = LevelSettings.baseScorePerMeterTravelled;
	return (base + base * (double(Player::CurSpeed()) * LevelSettings.scoreMeterMult4Speed)) * metersTravelled;
}

// --- Turns

void Logic_Base::testUpdateTurns(int bitIndex) {
	const TunnelEvents change = LevelSettings.IsEventChange(bitIndex);
	// Drawn even if unused, to keep the seeded sequence in step.
	const Vec3 drawn = randomGenerators->Vector3_11(RandomGenerator::Turns_1st);
	turnCheckForOrigoReset(true);
	if (RestoreOrigoMode || change == TunnelEvents::None) return;
	lastTurn_AutoRecycled = change == TunnelEvents::Normal
								? TurnSetup::NewTurn_Straight(0)
								: TurnSetup::NewGameTurn(drawn, {12, 21, 30}, LevelSettings.difficultyLevel, 0);
}

void Logic_Base::testGoStraight(int) {
	turnCheckForOrigoReset(true);
	if (!RestoreOrigoMode) lastTurn_AutoRecycled = TurnSetup::NewTurn_Straight(0);
}

void Logic_Base::turnCheckForOrigoReset(bool doNotLevel2Horizon) {
	Vec3 turn;
	float height;
	TurnSetup::CalcHeadingPitchRoll2WorldCenter(*WorldCreator::world()->FarLerper(), turn, height);
	if (doNotLevel2Horizon) turn.z = 0;
	if (std::abs(height) > RestoreOrigoDist2Center)
		RestoreOrigoMode = true;
	else if (std::abs(height) < RestoreOrigoStopAtDist)
		RestoreOrigoMode = false;
	if (RestoreOrigoMode) lastTurn_AutoRecycled = TurnSetup::NewTurnSetup(turn * OrigoFixingBitCount, 0);
}

// --- Lerper events and shutdown

void Logic_Base::onLerperEvent(Lerper& eventLerper, Lerper::LerperEvent eve, WorldBit& bit) {
	if (!IsMine(bit)) return;
	const auto keptAlive = shared_from_this();
	Logic_Base*& owner = State().currentEventOwner;
	if (eventLerper.lerperType == Lerper::LerperType::Far && (eve == Lerper::LerperEvent::Series_Started || !owner))
		owner = this;
	if (owner == this) processEvent(eventLerper, eve, bit);

	if (eve != Lerper::LerperEvent::Series_Ended) return;
	eventLerper.listeners.Remove<&Logic_Base::onLerperEvent>(this);
	std::erase(listenedTo_, &eventLerper);
	if (listenedTo_.empty()) LogicEnded();
}

void Logic_Base::OnReplaced() {
	if (bitsRequestedCounter > 0) return;
	StopListening(); // without bits it would never receive Series_Ended
	LogicEnded();
}

void Logic_Base::recycleVisualAndLevelCreators() {
	visualComposite_Recycle.Clear();
	levelCreators_Recycle.RecycleAll_AtLogicEnded();
}

void Logic_Base::LogicEnded() {
	recycleVisualAndLevelCreators();
	logicFirstBitHasBeenCreated = false;
	// The last bit holds a reference to this mode: break the cycle.
	lastBit_AutoRecycled = nullptr;
	lastTurn_AutoRecycled = nullptr;
}

void Logic_Base::ForceStopLogic() {
	ClearCollisionGroups();
	ForceStopAllCreators4BossEncounter();
	forceKillEventsAtLogicEnd();
}
