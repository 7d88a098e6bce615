#include "game/player/CameraController.h"

#include "engine/base/PerApp.h"
#include "engine/objects/Describe.h"

#include <cmath>

DESCRIBE(CameraController, (viewCam), ())

namespace {
struct Flight {
	double speed = 0, targetSpeed = 0;
	double change = 0; // per second; 0 once the target is reached
	Vec3D virtualOffset;

	bool IsAt(double wanted) const { return speed == wanted && targetSpeed == wanted; }
};
} // namespace

static Flight& State() { return PerApp<Flight>(); }

Vec3 CameraController::CameraPivot() const { return viewCam->Owner().LocalPosition(); }

float CameraController::CurSpeed() { return float(State().speed); }
float CameraController::TargetSpeed() { return float(State().targetSpeed); }

void CameraController::setSpeedByDuration(float newSpeed, float duration) {
	Flight& flight = State();
	if (flight.IsAt(newSpeed)) return;
	flight.targetSpeed = newSpeed;
	flight.change = duration > 0 ? (newSpeed - flight.speed) / duration : 0;
	if (duration <= 0) flight.speed = newSpeed;
}

void CameraController::setSpeedByChangeSpeed(float newSpeed, float changeSpeedPerSecond) {
	Flight& flight = State();
	if (flight.IsAt(newSpeed)) return;
	flight.targetSpeed = newSpeed;
	if (changeSpeedPerSecond >= 500) {
		flight.speed = newSpeed;
		flight.change = 0;
	} else {
		flight.change = flight.speed <= newSpeed ? changeSpeedPerSecond : -changeSpeedPerSecond;
	}
}

void CameraController::FinishSpeedChangeWithin(float seconds) {
	Flight& flight = State();
	const double needed = (flight.targetSpeed - flight.speed) / seconds;
	if (std::abs(needed) > std::abs(flight.change)) flight.change = needed;
}

void CameraController::OnTickAlways(double tunnelTick) {
	Flight& flight = State();
	if (flight.change == 0) return;
	flight.speed += flight.change * tunnelTick;
	if (flight.change > 0 ? flight.speed < flight.targetSpeed : flight.speed > flight.targetSpeed) return;
	flight.speed = flight.targetSpeed;
	flight.change = 0;
}

Vec3D CameraController::GetVirtualPosition() const { return Vec3D(Owner().LocalPosition()) + State().virtualOffset; }
void CameraController::MoveVirtualPosition(Vec3 offset) {
	State().virtualOffset = State().virtualOffset - Vec3D(offset);
}
void CameraController::ResetVirtualPosition() { State().virtualOffset = {}; }
