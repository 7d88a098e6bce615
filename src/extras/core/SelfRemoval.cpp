#include "extras/core/SelfRemoval.h"

#include "engine/objects/Describe.h"
#include "engine/objects/SceneObject.h"
#include "engine/resources/Scenes.h"

DESCRIBE(DestroyAfterFrames, (waitForFrames), ())
DESCRIBE(DestroyWhenBuild, (), ())
DESCRIBE(UnloadMySceneAfterFrames, (waitForFrames, sceneNameToUnload), ())

void DestroyAfterFrames::OnWake() {
	wait_ = AfterFrames(waitForFrames, [this] { DestroyNow(Owner()); });
}

void DestroyWhenBuild::OnWake() { Destroy(Owner()); }

void UnloadMySceneAfterFrames::OnWake() {
	if (waitForFrames == 0) DestroyNow(Owner());
}
void UnloadMySceneAfterFrames::OnFrame() {
	if (++count_ != waitForFrames) return;
	if (!sceneNameToUnload.empty() && Scenes::Count() > 1)
		Scenes::Unload(sceneNameToUnload);
	else
		DestroyNow(Owner());
}
