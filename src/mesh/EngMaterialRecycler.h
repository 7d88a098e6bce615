// A pool of material clones, one for each renderer. A freed clone is reused for the same original, and keeps the values
// that its last user set.
#pragma once

#include "engine/render/Material.h"

namespace EngMaterialRecycler {
Ref<Material> getUniqueEngMaterial(const Ref<Material>& origMaterial);
void freeUniqueEngMaterial(const Ref<Material>& clonedMat); // ignores materials that weren't handed out here
} // namespace EngMaterialRecycler
