// Whatever lies under `assets`, found by the path that the code asks for, without its ending and in exact case.
#pragma once

#include "engine/objects/SceneObject.h"

#include <optional>
#include <typeindex>

// Templates are built once, never awake, and shared: read their components, or Instantiate them. None when the file
// is missing or of another kind.
template<class T> Ref<T> Load(std::string_view path);

std::optional<std::string> LoadText(std::string_view path); // a .txt file; none when missing or empty

// Lets go of assets that nobody uses any more, and of destroyed objects that only refer to each other.
void ReleaseUnused();

// A kind of asset registers how it is read: static const AssetKind texture(typeid(Texture), "png", &ReadTexture);
struct AssetKind {
	using Reader = Ref<Object> (*)(const std::string& file, std::string_view path);
	AssetKind(std::type_index type, std::string_view ending, Reader reader);
};

namespace Resources {
void SetRoot(std::string folder);
const std::string& Root();                                          // the folder of all assets
std::string FileOf(std::string_view path, std::string_view ending); // where such an asset lies, there or not
std::optional<std::string> ReadFile(const std::string& file);
Ref<SceneObject> LoadTemplate(std::string_view path);
void EndTemplates(); // for the App's end
Ref<Object> LoadAsset(std::type_index type, std::string_view path);
bool IsThere(std::type_index type, std::string_view path); // readable or not
}

template<class T> Ref<T> Load(std::string_view path) {
	if constexpr (std::is_base_of_v<SceneObject, T>) {
		return dynamic_cast<T*>(Resources::LoadTemplate(path).Get());
	} else if constexpr (std::is_base_of_v<Component, T>) {
		const Ref<SceneObject> found = Resources::LoadTemplate(path);
		return found == nullptr ? nullptr : found->FindBelow<T>();
	} else {
		return static_cast<T*>(Resources::LoadAsset(typeid(T), path).Target());
	}
}
