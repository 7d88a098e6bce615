// Three-way comparisons for sorting: negative if the first argument comes first.
#pragma once

#include <string>

class Component;
class SceneObject;

namespace ZELComparers {
int CompareGameObjectNames(const SceneObject& item1, const SceneObject& item2);
int CompareComponentNames(const Component& item1, const Component& item2);  // by the names of their objects
int CompareGameObjectX(const SceneObject& item1, const SceneObject& item2); // never 0, even for equal x
int CompareAlphabetical(const std::string& i1, const std::string& i2);      // apple, Apple, Banana
} // namespace ZELComparers
