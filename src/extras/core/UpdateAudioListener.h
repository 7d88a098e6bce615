#pragma once

#include "core/runtime/KeshBehavior.h"

// Keeps the audio listener at its object's position. The game needs none, since its audio isn't spatialized.
class UpdateAudioListener : public KeshBehavior, public IKeshUpdate_LateSingle {
	COMPONENT(UpdateAudioListener, KeshBehavior)
	void OnLateUpdate() override;
};
