#pragma once

#include "engine/render/Material.h"

namespace ExtensionsMaterials {
// Sets a shader value; does nothing if the material is null or destroyed.
template<class Value> void TrySetValue(const Ref<Material>& material, Property property, const Value& value) {
	if (Alive(material)) material->Set(property, value);
}
} // namespace ExtensionsMaterials
