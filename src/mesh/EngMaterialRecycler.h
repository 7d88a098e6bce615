// Copies of materials for one renderer each. Those that are given back wait for the next renderer of the same
// material, with the values that their last user set.
#pragma once

#include "engine/render/Material.h"

namespace EngMaterialRecycler {
Ref<Material> getUniqueEngMaterial(const Ref<Material>& origMaterial);
void freeUniqueEngMaterial(const Ref<Material>& clonedMat); // ignores what wasn't handed out here
}
