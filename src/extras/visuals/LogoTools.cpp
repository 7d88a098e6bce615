#include "extras/visuals/LogoTools.h"

#include "core/helpers/SceneObjects.h"
#include "core/runtime/Tick.h"
#include "engine/objects/Describe.h"

#include <cctype>

DESCRIBE(GameLogo, (), ())
DESCRIBE(LogoPosition_Pellucor, (rootBuilt, falloff, color, metalFalloff, metalColor), ())
DESCRIBE(AnimRotateBonus, (angles), ())

Ref<SceneObject> LogoPosition_Pellucor::getLetter(const SceneObject& fromRoot, char l) const {
	const std::string name(1, char(std::tolower(static_cast<unsigned char>(l))));
	for (const Ref<SceneObject>& child : fromRoot.Children()) {
		for (const Ref<SceneObject>& object : GetAllInChildren(*child)) {
			if (object->name == name) return Instantiate(*object, rootBuilt.Get());
		}
	}
	return nullptr;
}

void AnimRotateBonus::OnUpdate() {
	Owner().SetLocalRotation(Owner().LocalRotation() * Euler(angles * (10 * Tick::deltaTimeUnscaled())));
}
