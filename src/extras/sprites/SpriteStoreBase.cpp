#include "extras/sprites/SpriteStoreBase.h"

#include "engine/objects/Describe.h"
#include "extras/core/SceneInstance.h"

DESCRIBE(SpriteStoreBase,
		 (spriteCommonStart, materialAlpha, materialCopy, materialAnimated, materialShadow, materialSprites), ())

const Ref<SpriteStoreBase>& SpriteStoreBase::instance() { return SceneInstance<SpriteStoreBase>::Find(); }

void SpriteStoreBase::OnWake() { SceneInstance<SpriteStoreBase>::Stored() = this; }
