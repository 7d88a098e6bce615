// Scenes are object files under assets/Scenes. What is asked for happens at the start of the next frame, in the order
// of asking; the caller's code runs on.
#pragma once

#include "engine/objects/Lifecycle.h"

namespace Scenes {
// Not additive: all that is there goes first, except persistent objects. An unknown name logs an error.
void Load(std::string_view name, bool additive);
void Unload(std::string_view name); // nothing happens when it isn't loaded
bool CanLoad(std::string_view name);
bool IsLoaded(std::string_view name);
int Count();
bool IsAnyRequested(); // what is shown now gives way with the next frame

// The first active component of a class or interface in all scenes.
template<class T> T* FindFirst();

void RunRequests(); // for the frame loop
}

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
