// How the pieces of a page find each other: each belongs to the nearest one above that can own it.
#pragma once

#include "engine/objects/SceneObject.h"

// The T of `root` and below that no Owner further down claims. Inactive ones count.
template<class T, class Owner> void FindOwn(const SceneObject& root, std::vector<Ref<T>>& found) {
	for (const Ref<Component>& component : root.Components())
		if (T* one = dynamic_cast<T*>(component.Get())) found.emplace_back(one);
	for (const Ref<SceneObject>& child : root.Children())
		if (!child->Find<Owner>()) FindOwn<T, Owner>(*child, found);
}

// The first T on each way down from `root`, which itself doesn't count.
template<class T> void FindFirstBelow(const SceneObject& root, std::vector<Ref<T>>& found) {
	for (const Ref<SceneObject>& child : root.Children()) {
		if (T* one = child->Find<T>())
			found.emplace_back(one);
		else
			FindFirstBelow(*child, found);
	}
}

template<class T> T* FindAboveParent(const SceneObject& object) {
	return object.Parent() ? object.Parent()->FindAbove<T>() : nullptr;
}
