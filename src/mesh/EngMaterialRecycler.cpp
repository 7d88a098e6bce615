#include "mesh/EngMaterialRecycler.h"

#include "engine/base/PerApp.h"

#include <unordered_map>
#include <vector>

namespace {
struct Clones {
	std::unordered_map<Ref<Material>, std::vector<Ref<Material>>> idle; // by their original
	// Null for an idle clone. Its entry stays, so that reusing it allocates nothing.
	std::unordered_map<Ref<Material>, Ref<Material>> originals;
};
} // namespace

Ref<Material> EngMaterialRecycler::getUniqueEngMaterial(const Ref<Material>& origMaterial) {
	Clones& clones = PerApp<Clones>();
	std::vector<Ref<Material>>& idle = clones.idle[origMaterial];
	Ref<Material> clone;
	if (!idle.empty()) {
		clone = idle.back();
		idle.pop_back();
	}
	if (!Alive(clone)) {
		clones.originals.erase(clone);
		clone = origMaterial->Copy();
	}
	clones.originals[clone] = origMaterial;
	return clone;
}

void EngMaterialRecycler::freeUniqueEngMaterial(const Ref<Material>& clonedMat) {
	Clones& clones = PerApp<Clones>();
	const auto found = clones.originals.find(clonedMat);
	if (found == clones.originals.end() || found->second == nullptr) return;
	clones.idle[found->second].push_back(clonedMat);
	found->second = nullptr;
}
