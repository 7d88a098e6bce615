#pragma once

#include "core/runtime/EngBehavior.h"
#include "engine/audio/AudioClip.h"

#include <vector>

// The game's sound and music clips, as authored in "Pellucor/AudioStore".
class AudioStore : public EngBehavior {
	COMPONENT(AudioStore, EngBehavior)

public:
	static AudioStore& Get();

	Ref<AudioClip> clipUIClick, clipLevelStart, clipDeath, clipGameOver, clipPoint, clipDamage, clipShieldPowerUp;
	Ref<AudioClip> clipInsertCoin, clipDestroyed, clipRicoche, clipTookDamage, clipLockTarget, clipBlockReflect1;
	Ref<AudioClip> clipLaserShoot1; // shared by all weapons

	Ref<AudioClip> musicMainmenu;
	std::vector<Ref<AudioClip>> musicSlows, musicMediums, musicFasts;
};
