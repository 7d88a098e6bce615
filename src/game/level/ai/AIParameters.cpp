#include "game/level/ai/AIParameters.h"

#include "game/level/objects/LevelObjectBase.h"
#include "game/modes/Logic_Base.h"

namespace {

using FailValue = LevelObjectBase::FailValue;

TimeValue TimerByDifficulty(float easiest, float hardest, int difficulty) {
	return TimeValue(Lerp(easiest, hardest, float(difficulty) / MEAN_MAX_LEVEL));
}

TimeValue TimerOrNever(float eventTime) { return eventTime == 0 ? TimeValue::Never : TimeValue(eventTime); }

} // namespace

AICreationSettings AICreationSettings::empty() {
	return {.StructureID = LevelObjectBase::CurrentStructureCreationID()};
}

// --- StateParameters

void StateParameters::TriggerEvent(LogicEventState eventMode) const {
	myObject.ownerLogic->TriggerEventID(customValues.EventID, eventMode);
}

TunnelSize StateParameters::GetTunnelSize() const {
	const LevelObjectBase& root = myObject.parentObj ? *myObject.parentObj : myObject; // a child has no locator
	return root.FirstLocator().freeTunnelDim;
}

bool StateParameters::IsLocationValid() const { return myObject.IsPositionInitialized(); }

float StateParameters::WorldDistance2Player_Inf() const {
	return myObject.GetWorldDistance2Player(FailValue::MaxValue);
}
float StateParameters::WorldDistance2Player_Zero() const { return myObject.GetWorldDistance2Player(FailValue::Zero); }
float StateParameters::MeterDistance2Player_Inf() const {
	return myObject.GetMeterDistance2Player(FailValue::MaxValue);
}
float StateParameters::MeterDistance2Player_Zero() const { return myObject.GetMeterDistance2Player(FailValue::Zero); }

// --- AISight

Quat AISight::sightBaseOrientation() const {
	switch (SightMode) {
	case SightDirection::FrustumUp: return Euler({-90, 0, 0});
	case SightDirection::FrustumBack: return Euler({-180, 0, 0});
	default: return {};
	}
}

CullingFrustum AISight::FrustumAt(Vec3 eyePosition, Quat objectRotation) const {
	CullingFrustum frustum;
	frustum.Update(eyePosition, objectRotation * sightBaseOrientation(), viewAngleVertical, viewNearFar.x,
				   viewNearFar.y, Aspect());
	return frustum;
}

// --- TimerGroup

void TimerGroup::Init(float actionEvent, float shieldEvent, float healingEvent) {
	*this = {.actionTimer = TimeValue(actionEvent),
			 .shieldTimer = TimerOrNever(shieldEvent),
			 .healingTimer = TimerOrNever(healingEvent)};
}

void TimerGroup::Init_Turret(int difficulty) { actionTimer = TimerByDifficulty(1, 0.1f, difficulty); }
void TimerGroup::Setup_Shield(int difficulty) { shieldTimer = TimerByDifficulty(5, 1, difficulty); }
void TimerGroup::Setup_Healing(int difficulty) { healingTimer = TimerByDifficulty(5, 1, difficulty); }

void TimerGroup::Invalidate() {
	for (TimeValue* timer : {&lifeTimer, &actionTimer, &shieldTimer, &healingTimer}) timer->Invalidate();
}
