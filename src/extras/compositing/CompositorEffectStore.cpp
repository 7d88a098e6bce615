#include "extras/compositing/CompositorEffectStore.h"

#include "engine/base/PerApp.h"
#include "engine/objects/EnumNames.h"
#include "engine/resources/Resources.h"

#include <map>

namespace Compositing {
namespace {
struct EffectMaterials : std::map<EffectType, Ref<Material>> {};
} // namespace

Ref<Material> CompositorEffectStore::GetMaterial(EffectType type) {
	const auto [entry, isNew] = PerApp<EffectMaterials>().try_emplace(type);
	if (isNew) entry->second = Load<Material>(std::string(effectsBaseName).append(NameOf(type)));
	return entry->second;
}

void CompositorEffectStore::flushAllMaterials() { PerApp<EffectMaterials>().clear(); }
} // namespace Compositing
