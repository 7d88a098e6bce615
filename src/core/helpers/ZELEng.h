// Instantiates templates by path, and loads scenes with a sweep of the assets they replace.
#pragma once

#include "core/runtime/EngBehavior.h"
#include "engine/frame/Schedule.h"
#include "engine/objects/SceneObject.h"

namespace ZELEng {
// Throws if the template is missing.
Ref<SceneObject> Inst(std::string_view path, SceneObject* parent = nullptr, bool worldPositionStays = false);

// A non-additive load replaces all other scenes, and frees their assets a few frames later.
void LoadScene(std::string_view name, bool additive);
bool TryLoadScene(std::string_view name, bool additive); // false if there is no such scene
// The same without freeing assets.
void LoadSceneA(std::string_view name, bool additive);
bool TryLoadSceneA(std::string_view name, bool additive);
bool IsSceneLoaded();                                         // any scene
void KillAllNonPersistents(std::function<void()> afterwards); // by loading the scene "Empty"
} // namespace ZELEng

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
