#include "extras/core/UpdateAudioListener.h"

#include "audio/AudioManager.h"
#include "engine/objects/Describe.h"

DESCRIBE(UpdateAudioListener, (), ())

void UpdateAudioListener::OnLateUpdate() { AudioManager::audioListener().Owner().SetPosition(Owner().Position()); }
