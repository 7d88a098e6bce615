#include "game/level/LevelCreator.h"

#include "engine/objects/Guard.h"
#include "engine/objects/Object.h"
#include "game/flow/GameManager.h"
#include "game/modes/Logic_Base.h"
#include "game/player/Player.h"
#include "game/tunnel/World.h"
#include "game/tunnel/WorldBit.h"
#include "game/tunnel/WorldCreator.h"
#include "math/Lerpers.h"

#include <algorithm>
#include <memory>

namespace LevelCreator {
namespace {

struct Builder {
	// Ended steppers stay here until the end of the next tick, since their callback may still be running.
	std::vector<std::unique_ptr<LevelStepper>> activeCreatorSteppers;
	int rewardGroupIDCounter = 1;
};

// The event meters of a series, the nearest last. Each lies in the middle of its step.
std::vector<double> PlanEvents(const Creator& settings) {
	const double length = settings.fullCreationLength;
	const double step =
		settings.totalEventCount >= 1 ? length / settings.totalEventCount : settings.doEventInMeterSteps;
	if (!(step > 0)) return {};

	// Rounding can leave the quotient just below the count. Seeded levels rely on the slot that is lost then.
	const int slots = ToInt(length / step);
	std::vector<double> meters;
	for (int i = 1; i <= slots; i++) {
		const double meter = step * i - step * 0.5;
		if (meter + 0.1 >= length) break;
		meters.push_back(meter + step * settings.halfZMoveOffset01);
	}
	std::ranges::reverse(meters);
	return meters;
}

} // namespace

// --- Creator

Creator Creator::NewCount(Logic_Base* owner, double totalLength, int count) {
	return {.myLogic = owner, .fullCreationLength = totalLength, .totalEventCount = count};
}

Creator Creator::NewMeters(Logic_Base* owner, double totalLength, double step) {
	return {.myLogic = owner, .fullCreationLength = totalLength, .doEventInMeterSteps = step};
}

int Creator::CreateBonusGroup() {
	myRewardID = ++PerApp<Builder>().rewardGroupIDCounter;
	return myRewardID;
}

Creator& Creator::CreateEventID(std::string setID, LogicEventCallback callback) {
	if (!myLogic) throw NullReference("the series has no owner logic");
	eventID = std::move(setID);
	myLogic->CreateEventID(eventID, std::move(callback));
	return *this;
}

Creator& Creator::Pars(int p1, int p2) {
	ints.x = p1;
	ints.y = p2;
	return *this;
}

Creator& Creator::Pars(float p1, float p2) {
	vector.x = p1;
	vector.y = p2;
	return *this;
}

Creator& Creator::WallTurrets(int maxTurrets) {
	SetTurretMaxCount(maxTurrets);
	return *this;
}

void Creator::Clear() { *this = {.positionOffset01 = positionOffset01, .vector = vector, .curMeter = curMeter}; }

// --- LevelStepper

LevelStepper::LevelStepper(delegateOnStepEvent callback, const Lerper& source, float speed, MovementMode mode,
						   const Creator& settings)
	: creatorSettings(settings), myLerper_recycled(Lerper::NewAutoAligned(source)),
	  refToOriginalLerperWeWereCreatedFrom(&source), moveMode(mode), mySpeed(speed),
	  startingPlayerMeters(Player::PlayerRealMeters()), endMetersZeroBased(settings.fullCreationLength),
	  eventsAtMetersZeroBased(PlanEvents(settings)), onEvent(std::move(callback)) {
	creatorSettings.myStepper = this;
	MaxEventCount = int(eventsAtMetersZeroBased.size());

	// Modes start their series while the next bit is being requested, so start where that bit will begin.
	const WorldBit& bit = *myLerper_recycled->currentBit;
	if (!bit.nextBit) myLerper_recycled->StepAndStopAtOverShoot(bit.LengthGameMeters(), 1);
	startingLerperMeters = myLerper_recycled->gameMeter_Norm;
}

void LevelStepper::SendStart() { Send(EventType::Event_Series_Start, StartingDistance2Player()); }

void LevelStepper::UpdateAndSendEvents() {
	MoveLerper();
	if (!eventsAtMetersZeroBased.empty() && Distance2Start() >= eventsAtMetersZeroBased.back()) {
		eventsAtMetersZeroBased.pop_back();
		Send(EventType::Event, Distance2Start());
		EventCounter++;
	}
	if (IsRunning() && CurrentCreatorLerp() >= 1) {
		Send(EventType::Event_Series_End, Distance2Start());
		Recycle();
	}
}

void LevelStepper::MoveLerper() {
	if (moveMode == MovementMode::LinkedToSourceLerper) {
		refToOriginalLerperWeWereCreatedFrom->CopyTo(*myLerper_recycled);
		return;
	}
	bool reachedWorldEnd = false;
	myLerper_recycled->StepInGameArea(mySpeed, reachedWorldEnd);
}

void LevelStepper::Send(EventType event, double meter) {
	creatorSettings.curMeter = meter;
	GameManager::CurrentRewardGroupID() = creatorSettings.myRewardID;
	const Creator snapshot = creatorSettings; // the callback may recycle this stepper, which clears its settings
	Guarded("a series of the level", [&] { onEvent(event, snapshot); });
}

void LevelStepper::Recycle() {
	if (StepperList* owner = std::exchange(refToOwnerLogic_autoRecycling, nullptr)) std::erase(owner->steppers_, this);
	eventsAtMetersZeroBased.clear();
	creatorSettings.Clear();
	Lerper* const lerper = std::exchange(myLerper_recycled, nullptr);
	if (lerper && !DroppingPerApp()) lerper->Recycle();
}

double LevelStepper::StartingDistance2Player() const { return startingLerperMeters - Player::PlayerRealMeters(); }

double LevelStepper::Distance2Start() const { return Player::PlayerRealMeters() - startingPlayerMeters; }

double LevelStepper::CurrentCreatorLerp() const {
	return Lerpers::Inverse_Clamp(0.0, endMetersZeroBased, Distance2Start());
}

float LevelStepper::CurrentEventLerp() const {
	return MaxEventCount > 1 ? float(EventCounter) / float(MaxEventCount - 1) : 0.5f;
}

TunnelSize LevelStepper::CurTunnelSize() const { return myLerper_recycled->GetTunnelSize(); }

// --- StepperList

void StepperList::NewSimple(LevelStepper::delegateOnStepEvent callback, const Creator& settings) {
	LevelStepper& stepper = newSimple(std::move(callback), settings);
	if (!stepper.IsRunning()) return;
	stepper.refToOwnerLogic_autoRecycling = this;
	steppers_.push_back(&stepper);
}

void StepperList::RecycleAll_AtLogicEnded() {
	while (!steppers_.empty()) steppers_.back()->Recycle();
}

// --- The builder

LevelStepper& newSimple(LevelStepper::delegateOnStepEvent callback, const Creator& settings) {
	return newCreator(std::move(callback), *WorldCreator::world()->FarLerper(), 0,
					  LevelStepper::MovementMode::LinkedToSourceLerper, settings);
}

LevelStepper& newCreator(LevelStepper::delegateOnStepEvent callback, const Lerper& atLerper, float speed,
						 LevelStepper::MovementMode mode, const Creator& settings) {
	auto stepper = std::make_unique<LevelStepper>(std::move(callback), atLerper, speed, mode, settings);
	stepper->SendStart();
	return *PerApp<Builder>().activeCreatorSteppers.emplace_back(std::move(stepper));
}

void WorldUpdateTickAllCreators() {
	auto& steppers = PerApp<Builder>().activeCreatorSteppers;
	for (size_t i = 0; i < steppers.size(); i++) { // by index: callbacks may append
		if (steppers[i]->IsRunning()) steppers[i]->UpdateAndSendEvents();
	}
	std::erase_if(steppers, [](const auto& stepper) { return !stepper->IsRunning(); });
}

int ActiveCount() {
	return int(std::ranges::count_if(PerApp<Builder>().activeCreatorSteppers, &LevelStepper::IsRunning));
}

} // namespace LevelCreator
