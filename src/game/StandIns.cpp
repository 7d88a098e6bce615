// Weak: whoever builds the real one replaces it by that alone.

#include "engine/base/PerApp.h"
#include "game/flow/Player.h"
#include "game/modes/Logic.h"

#define STAND_IN [[gnu::weak]]

struct StandInSpeed {
	float speed = 20;
};

STAND_IN float CameraController::CurSpeed() { return PerApp<StandInSpeed>().speed; }
STAND_IN float CameraController::TargetSpeed() { return PerApp<StandInSpeed>().speed; }
STAND_IN void CameraController::setSpeedByChangeSpeed(float speed, float) { PerApp<StandInSpeed>().speed = speed; }
STAND_IN void CameraController::OnTickAlways(double) {}
STAND_IN void Player::setMinimumSpeed(float speed) { PerApp<StandInSpeed>().speed = speed; }
STAND_IN void Player::SetupCamFov(float, float) {}
STAND_IN void Player::ReAlign2WorldOrigo(Vec3, double) {}
STAND_IN Vec3D Player::VirtualPosition() { return {}; }

STAND_IN void Logic::InitLogicSystem() {}
STAND_IN BitSetup* Logic::GetNextBit_Shared() { return nullptr; }
STAND_IN Logic::LogicSettings* Logic::CurrentLogic() { return nullptr; }
STAND_IN void Logic::LogicSettings::Activate() {}
