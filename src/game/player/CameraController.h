#pragma once

#include "core/runtime/EngBehavior.h"
#include "engine/base/Math.h"
#include "engine/render/Camera.h"
#include "math/Vec3D.h"

// Holds the rig's view camera, and the flight speed with its ramp towards a target speed.
class CameraController : public EngBehavior {
	COMPONENT(CameraController, EngBehavior)

public:
	Camera& ViewCam() const { return *viewCam; }
	Vec3 CameraPivot() const; // the camera's local position

	static float CurSpeed();
	static float TargetSpeed();
	static void setSpeedByDuration(float newSpeed, float duration);
	static void setSpeedByChangeSpeed(float newSpeed, float changeSpeedPerSecond); // 500 or more jumps
	static void FinishSpeedChangeWithin(float seconds); // steepens the current ramp if it would take longer
	static void OnTickAlways(double tunnelTick);        // advances the ramp

	// The rig's position as if the world origin had never been shifted.
	Vec3D GetVirtualPosition() const;
	static void MoveVirtualPosition(Vec3 offset);
	static void ResetVirtualPosition();

private:
	Ref<Camera> viewCam;
};
