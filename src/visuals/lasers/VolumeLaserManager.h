#pragma once

#include "core/runtime/Singleton.h"
#include "engine/render/Camera.h"
#include "visuals/lasers/VolumeLaser.h"

// Hands out pooled lasers, and holds the camera they face and the scene object they hang under.
class VolumeLaserManager : public Singleton<VolumeLaserManager> {
	COMPONENT(VolumeLaserManager, Singleton)

public:
	// Stores a laser from the pool in `laser` and returns its scene object.
	static const Ref<SceneObject>& GetRecycledVolumeLaser(VolumeLaser*& laser, ColorSet color);
	static void FreeLaserVolume(VolumeLaser* laser) { laser->Recycle(); }
	// Builds a batch of lasers and projects each once, off screen.
	static void WarmupLasers();

	// Lasers keep their last pose while there is no projection camera.
	static const Ref<Camera>& ProjectionCamera();
	static void SetProjectionCamera(const Ref<Camera>& camera);
	static SceneObject& rootLasers();

	void initSingleton() override {}
};
