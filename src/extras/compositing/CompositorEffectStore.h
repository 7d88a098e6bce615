#pragma once

#include "engine/render/Material.h"
#include "extras/compositing/Effect.h"

// The materials of the compositor's effects, each loaded on first use.
namespace Compositing::CompositorEffectStore {
constexpr std::string_view effectsBaseName = "Compositing/Materials/Comp_";

Ref<Material> GetMaterial(EffectType type); // null if it is missing
void flushAllMaterials();                   // forgets them without destroying them
} // namespace Compositing::CompositorEffectStore
