#include "game/player/SteeringPointer.h"

#include "core/runtime/Tick.h"
#include "engine/input/Input.h"
#include "engine/objects/Describe.h"
#include "game/player/Player.h"

DESCRIBE(SteeringPointer, (), ())

void SteeringPointer::OnFrame() {
	const bool isInRun = Player::IsPlayerAliveAndActive();
	Input::CapturePointer(isInRun && Tick::IsGameRunning());
	if (isInRun) Input::SetHandReach(Player::SteeringReach());
	if (wasInRun_ && !isInRun) Input::RecenterHands();
	wasInRun_ = isInRun;
}

void SteeringPointer::OnDisabled() { Input::CapturePointer(false); }
