#include "game/player/SteeringPointer.h"

#include "core/runtime/Tick.h"
#include "engine/input/Input.h"
#include "engine/objects/Describe.h"
#include "game/player/Player.h"

DESCRIBE(SteeringPointer, (), ())

void SteeringPointer::OnUpdate() {
	const bool isInRun = Player::IsPlayerAliveAndActive();
	if (isInRun != wasInRun_) Input::RecenterHands();
	wasInRun_ = isInRun;
	Input::CapturePointer(isInRun && Tick::IsGameRunning());
	Input::HoldHandsStill(isInRun && !Tick::IsGameRunning()); // or the ship could still fly into a wall during a pause
	if (isInRun) Input::SetHandReach(Player::SteeringReach());
	Input::Steer(Tick::fDeltaGameTick());
}

void SteeringPointer::OnDisabled() {
	Input::CapturePointer(false);
	KeshBehavior::OnDisabled();
}
