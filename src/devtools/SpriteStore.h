#pragma once

#include "core/runtime/EngBehavior.h"
#include "engine/render/Material.h"
#include "engine/render/Sprite.h"

// Holds the sprites and materials of a bat-and-ball test game. Nothing reads them.
class SpriteStore : public EngBehavior {
	COMPONENT(SpriteStore, EngBehavior)

public:
	static SpriteStore* instance(); // null if no scene has one

	std::vector<Ref<Sprite>> spriteBlocks;
	Ref<Sprite> spriteBat, spriteBall, spriteBackground;
	Ref<Material> materialAlpha, materialCopy, materialAnimated, materialShadow;

private:
	void OnWake() override;
};
