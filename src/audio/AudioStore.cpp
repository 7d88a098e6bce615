#include "audio/AudioStore.h"

#include "engine/base/Log.h"
#include "engine/base/PerApp.h"
#include "engine/objects/Describe.h"
#include "engine/resources/Resources.h"

DESCRIBE(AudioStore,
		 (clipUIClick, clipLevelStart, clipDeath, clipGameOver, clipPoint, clipDamage, clipShieldPowerUp,
		  clipInsertCoin, clipDestroyed, clipRicoche, clipTookDamage, clipLockTarget, clipBlockReflect1,
		  clipLaserShoot1, musicMainmenu, musicSlows, musicMediums, musicFasts),
		 ())

namespace {
struct Store {
	Ref<AudioStore> loaded = Load<AudioStore>("Pellucor/AudioStore");

	Store() {
		if (loaded != nullptr) return;
		Log::Error("No sounds", "Pellucor/AudioStore");
		loaded = New<AudioStore>();
	}
};
} // namespace

AudioStore& AudioStore::Get() { return *PerApp<Store>().loaded; }
