#pragma once

#include "core/runtime/KeshBehavior.h"

// Takes the ears along with its object. Nothing carries one at present, since sounds are heard alike from everywhere.
class UpdateAudioListener : public KeshBehavior, public IKeshUpdate_LateSingle {
	COMPONENT(UpdateAudioListener, KeshBehavior)
	void OnLateUpdate() override;
};
