// Components that remove their own object or scene.
#pragma once

#include "core/runtime/EngBehavior.h"
#include "engine/frame/Schedule.h"

#include <string>

// Marks an authoring aid: its object is destroyed as soon as it wakes.
class DestroyWhenBuild : public EngBehavior {
	COMPONENT(DestroyWhenBuild, EngBehavior)
	void OnWake() override;
};

// Destroys its object `waitForFrames` frames after waking (0 = immediately). Disabling it cancels that.
class DestroyAfterFrames : public EngBehavior {
	COMPONENT(DestroyAfterFrames, EngBehavior)
	void OnWake() override;
	void OnDisabled() override { wait_.Stop(); }
	void OnDestroyed() override { wait_.Stop(); } // it may never have been enabled

	int waitForFrames = 2;
	Handle wait_;
};

// Unloads a scene after some frames. If the name is empty or it is the only scene, destroys just this object.
class UnloadMySceneAfterFrames : public EngBehavior {
	COMPONENT(UnloadMySceneAfterFrames, EngBehavior)
	void OnWake() override;
	void OnFrame() override;

	int waitForFrames = 2;
	std::string sceneNameToUnload;
	int count_ = 0;
};
