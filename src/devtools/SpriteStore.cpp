#include "devtools/SpriteStore.h"

#include "engine/base/PerApp.h"
#include "engine/objects/Describe.h"
#include "engine/resources/Scenes.h"

DESCRIBE(SpriteStore,
		 (spriteBlocks, spriteBat, spriteBall, spriteBackground, materialAlpha, materialCopy, materialAnimated,
		  materialShadow),
		 ())

namespace {
struct SpriteStoreState {
	Ref<SpriteStore> instance;
};
}

SpriteStore* SpriteStore::instance() {
	Ref<SpriteStore>& store = PerApp<SpriteStoreState>().instance;
	if (!Alive(store)) store = Scenes::FindFirst<SpriteStore>();
	return store.Get();
}

void SpriteStore::OnWake() { PerApp<SpriteStoreState>().instance = this; }
