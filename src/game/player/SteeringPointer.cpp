#include "game/player/SteeringPointer.h"

#include "core/runtime/Tick.h"
#include "engine/input/Input.h"
#include "engine/objects/Describe.h"
#include "game/flow/GameManager.h"

DESCRIBE(SteeringPointer, (), ())

void SteeringPointer::OnFrame() {
	Input::CapturePointer(GameManager::IsGameRunningOrStarting() && !GameManager::IsArtMode() && Tick::IsGameRunning());
}

void SteeringPointer::OnDisabled() { Input::CapturePointer(false); }
