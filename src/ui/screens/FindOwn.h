// Hierarchy searches by which the parts of a page find each other. Each part belongs to its nearest owning ancestor.
#pragma once

#include "engine/objects/SceneObject.h"

// Collects every T at or below `root`, active or not, skipping the subtrees that have an Owner of their own.
template<class T, class Owner> void FindOwn(const SceneObject& root, std::vector<Ref<T>>& found) {
	for (const Ref<Component>& component : root.Components())
		if (T* one = dynamic_cast<T*>(component.Get())) found.emplace_back(one);
	for (const Ref<SceneObject>& child : root.Children())
		if (!child->Find<Owner>()) FindOwn<T, Owner>(*child, found);
}

// Collects the topmost T of each branch below `root`.
template<class T> void FindFirstBelow(const SceneObject& root, std::vector<Ref<T>>& found) {
	for (const Ref<SceneObject>& child : root.Children()) {
		if (T* one = child->Find<T>())
			found.emplace_back(one);
		else
			FindFirstBelow(*child, found);
	}
}
