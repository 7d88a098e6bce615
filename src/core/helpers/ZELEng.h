// Copies of templates by their path, and scenes whose memory is swept when they replace others.
#pragma once

#include "core/runtime/EngBehavior.h"
#include "engine/frame/Schedule.h"
#include "engine/objects/SceneObject.h"

namespace ZELEng {
// A missing template is an error.
Ref<SceneObject> Inst(std::string_view path, SceneObject* parent = nullptr, bool worldPositionStays = false);

// A scene that isn't additive takes the place of all others; what they used is let go a few frames later.
void LoadScene(std::string_view name, bool additive);
bool TryLoadScene(std::string_view name, bool additive); // nothing happens when there is no such scene
// Without the sweep.
void LoadSceneA(std::string_view name, bool additive);
bool TryLoadSceneA(std::string_view name, bool additive);
bool IsSceneLoaded();                                         // any
void KillAllNonPersistents(std::function<void()> afterwards); // by the scene "Empty", which replaces all others
}

// For what only helps while a scene is being made: gone as soon as it wakes.
class DestroyWhenBuild : public EngBehavior {
	COMPONENT(DestroyWhenBuild, EngBehavior)
	void OnWake() override;
};

// Destroys its object so many frames after it woke; with 0 at once. Disabled before that, it never does.
class DestroyAfterFrames : public EngBehavior {
	COMPONENT(DestroyAfterFrames, EngBehavior)
	void OnWake() override;
	void OnDisabled() override { wait_.Stop(); }

	int waitForFrames = 2;
	Handle wait_;
};

// The same with a whole scene, unless that is the only one or has no name: then only the object goes.
class UnloadMySceneAfterFrames : public EngBehavior {
	COMPONENT(UnloadMySceneAfterFrames, EngBehavior)
	void OnWake() override;
	void OnFrame() override;

	int waitForFrames = 2;
	std::string sceneNameToUnload;
	int count_ = 0;
};
