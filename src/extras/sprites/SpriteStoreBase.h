#pragma once

#include "engine/objects/Component.h"
#include "engine/render/Material.h"
#include "engine/render/Sprite.h"

// The sprite and materials that a scene offers to its sprite layers.
class SpriteStoreBase : public Component {
	COMPONENT(SpriteStoreBase, Component)
public:
	static const Ref<SpriteStoreBase>& instance(); // null if no scene has one

	Ref<Sprite> spriteCommonStart;
	Ref<Material> materialAlpha, materialCopy, materialAnimated, materialShadow, materialSprites;

protected:
	void OnWake() override;
};
