#include "core/runtime/Singleton.h"

#include "engine/objects/Describe.h"

DESCRIBE(SingletonComponent, (isPersistent, singletonMode, destroyImmediateDuplicates), ())

void LeaveScene(Component& component, SingletonInitMode mode) {
	switch (mode) {
	case SingletonInitMode::Keep: return;
	case SingletonInitMode::DestroyComponent:
	case SingletonInitMode::DestroyComponent_KeepInEditor: return Destroy(component);
	case SingletonInitMode::DestroyGameObject:
	case SingletonInitMode::DestroyGameObject_KeepInEditor: return Destroy(component.Owner());
	}
}
