#include "devtools/SpriteStore.h"

#include "engine/objects/Describe.h"
#include "extras/core/SceneInstance.h"

DESCRIBE(SpriteStore,
		 (spriteBlocks, spriteBat, spriteBall, spriteBackground, materialAlpha, materialCopy, materialAnimated,
		  materialShadow),
		 ())

SpriteStore* SpriteStore::instance() { return SceneInstance<SpriteStore>::Find().Get(); }

void SpriteStore::OnWake() { SceneInstance<SpriteStore>::Stored() = this; }
