// Scenes are object files under assets/Scenes. Loads and unloads are queued, and run in order at the start of the next
// frame.
#pragma once

#include "engine/objects/Lifecycle.h"

namespace Scenes {
// A non-additive load first destroys all objects but the persistent ones. An unknown name logs an error.
void Load(std::string_view name, bool additive);
// Destroys the objects that came with the scene, but not those created since. Ignored if it isn't loaded.
void Unload(std::string_view name);
bool CanLoad(std::string_view name);
bool IsLoaded(std::string_view name);
int Count();
bool IsAnyRequested(); // a load or unload is pending

// The first active component of a class or interface in all scenes.
template<class T> T* FindFirst();

void RunRequests(); // for the frame loop
} // namespace Scenes

template<class T> T* FirstActive(const SceneObject& object) {
	if (!object.ActiveInHierarchy()) return nullptr;
	for (const Ref<Component>& component : object.Components())
		if (T* found = component->IsEnabled() ? dynamic_cast<T*>(component.Get()) : nullptr) return found;
	for (const Ref<SceneObject>& child : object.Children())
		if (T* found = FirstActive<T>(*child)) return found;
	return nullptr;
}

template<class T> T* Scenes::FindFirst() {
	for (const Ref<SceneObject>& root : Lifecycle::Get().roots)
		if (T* found = FirstActive<T>(*root)) return found;
	return nullptr;
}
