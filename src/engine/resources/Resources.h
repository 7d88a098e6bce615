// Loads assets by their path under `assets`, without the file extension. Paths are case-sensitive.
#pragma once

#include "engine/objects/SceneObject.h"

#include <optional>
#include <typeindex>

// Assets are cached and shared. Templates never wake: read their components, or Instantiate them. Null if the file is
// missing or of another type.
template<class T> Ref<T> Load(std::string_view path);

std::optional<std::string> LoadText(std::string_view path); // a .txt file; nullopt if missing or empty

// Frees unreferenced assets now and, when the frame ends, destroyed objects that only refer to each other.
void ReleaseUnused();

// Registers an asset type's reader: static const AssetKind texture(typeid(Texture), "png", &ReadTexture);
struct AssetKind {
	using Reader = Ref<Object> (*)(const std::string& file, std::string_view path);
	AssetKind(std::type_index type, std::string_view extension, Reader reader);
};

namespace Resources {
void SetRoot(std::string folder);
const std::string& Root();                                             // the assets folder
std::string FileOf(std::string_view path, std::string_view extension); // the file may not exist
std::optional<std::string> ReadFile(const std::string& file);
Ref<SceneObject> LoadTemplate(std::string_view path);
void EndTemplates(); // called by ~App
Ref<Object> LoadAsset(std::type_index type, std::string_view path);
bool IsDamaged(std::type_index type, std::string_view path); // it was loaded in vain, and its reader has logged why
} // namespace Resources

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
