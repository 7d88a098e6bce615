#pragma once

#include "core/runtime/EngBehavior.h"
#include "engine/base/Math.h"
#include "engine/render/Camera.h"
#include "maths/Vec3D.h"

// The rig that carries the view through the tunnel, and the speed at which the whole game flies.
class CameraController : public EngBehavior {
	COMPONENT(CameraController, EngBehavior)

public:
	Camera& ViewCam() const { return *viewCam; }
	Vec3 CameraPivot() const; // the camera's place in the rig

	static float CurSpeed();
	static float TargetSpeed();
	static void setSpeedByDuration(float newSpeed, float duration);
	static void setSpeedByChangeSpeed(float newSpeed, float changeSpeedPerSecond); // from 500 on at once
	static void OnTickAlways(double tunnelTick);                                   // moves the speed on to its target

	// Where the rig would be if the world had never been moved back to the origin.
	Vec3D GetVirtualPosition() const;
	static void MoveVirtualPosition(Vec3 offset);
	static void ResetVirtualPosition();

private:
	Ref<Camera> viewCam;
};
