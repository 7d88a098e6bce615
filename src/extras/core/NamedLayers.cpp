#include "extras/core/NamedLayers.h"

#include "engine/objects/SceneObject.h"

#include <algorithm>

void HelperFuncs::FixUILayerMask(SceneObject& object) {
	const bool isOnUILayer =
		std::ranges::any_of(uiLayerMasks, [&](auto name) { return Layers::Index(name) == object.layer; });
	if (!isOnUILayer) object.layer = Layers::Index("UI");
}
