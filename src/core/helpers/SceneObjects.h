// Finding, clearing and placing what hangs below a scene object.
#pragma once

#include "engine/objects/SceneObject.h"

#include <array>

// --- Finding. "Only" leaves the object itself out. Nothing found is no error.

template<class T> void GetComponentsInChildrenOnly(const SceneObject& object, std::vector<T*>& found, bool hiddenAlso) {
	for (const Ref<SceneObject>& child : object.Children()) {
		if (!hiddenAlso && !child->ActiveInHierarchy()) continue;
		for (const Ref<Component>& component : child->Components()) {
			if (T* one = dynamic_cast<T*>(component.Get())) found.push_back(one);
		}
		GetComponentsInChildrenOnly(*child, found, hiddenAlso);
	}
}
template<class T> std::vector<T*> GetComponentsInChildrenOnly(const SceneObject& object, bool hiddenAlso) {
	std::vector<T*> found;
	GetComponentsInChildrenOnly(object, found, hiddenAlso);
	return found;
}
template<class T> T* GetComponentInChildrenOnly(const SceneObject& object) {
	for (const Ref<SceneObject>& child : object.Children()) {
		if (T* found = child->FindBelow<T>()) return found;
	}
	return nullptr;
}
// The first one of each direct child that has any.
template<class T> std::vector<T*> GetComponentsInChildLevelOnly(const SceneObject& object, bool hiddenAlso) {
	std::vector<T*> found;
	for (const Ref<SceneObject>& child : object.Children()) {
		T* one = hiddenAlso || child->ActiveInHierarchy() ? child->Find<T>() : nullptr;
		if (one) found.push_back(one);
	}
	return found;
}
template<class T> T* GetComponentInParentOnly(const SceneObject& object) {
	return object.Parent() ? object.Parent()->FindAbove<T>() : nullptr;
}
template<class T> std::vector<T*> GetComponentsInParentOnly(const SceneObject& object) { // the nearest first
	std::vector<T*> found;
	for (const SceneObject* parent = object.Parent(); parent; parent = parent->Parent()) {
		for (const Ref<Component>& component : parent->Components()) {
			if (T* one = dynamic_cast<T*>(component.Get())) found.push_back(one);
		}
	}
	return found;
}

// The first below the root whose name contains the text, depth first.
SceneObject* FindInChildren(const SceneObject& root, std::string_view namePart);
// The object itself or the first active one below it with exactly this name.
SceneObject* FindTransform(SceneObject& parent, std::string_view name);
std::vector<Ref<SceneObject>> GetAllInChildren(SceneObject& parent);               // itself first, then depth first
inline bool IsInSameHierarchy(const SceneObject& root, const SceneObject& child) { // at any depth below the root
	return &child != &root && child.IsBelow(root);
}

// --- Changing

// Does nothing while the object is as active as it should be. Below an inactive parent it counts as inactive.
void SetActive_FAST(SceneObject& object, bool state);
void DestroyChildren(SceneObject& root);
void DestroyChildren0(SceneObject& root); // all but the first
void SetParentAndLayerRecursive(SceneObject& me, SceneObject& parent);
// At once, after all of them were disabled; the list is cleared.
void RemoveComponents(std::vector<Ref<Component>>& removeList);

void LocalPosition(SceneObject& object, Vec2 position); // keeps z
void SetY(SceneObject& object, float y);
void SetTransformFromMatrix(SceneObject& object, const Mat4& matrix);
void SetTransformFromMatrix_Fast(SceneObject& object, const Mat4& matrix); // for one without scale

Vec3 InvTformNormal(const SceneObject& object, Vec3 normal); // a direction, as the object sees it

// The corners in the world of the bounds of the object's mesh, or else of the first one below it; zeros without any.
// Bit 0 of a corner's number chooses x, bit 1 z, bit 2 y.
bool GetWorldBoundingBox(const SceneObject& object, std::array<Vec3, 8>& corners);
