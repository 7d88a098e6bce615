#pragma once

#include "engine/canvas/Graphic.h"

// Whether a graphic has a material of its own: both are true for null and for the default UI material.
namespace ExtensionsMaterials {
inline bool isNull(const Ref<Material>& material) { return !Alive(material) || material == Graphic::DefaultMaterial(); }
inline bool isDefault(const Ref<Material>& material) { return isNull(material); }
} // namespace ExtensionsMaterials
