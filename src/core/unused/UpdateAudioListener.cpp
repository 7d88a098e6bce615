#include "core/unused/UpdateAudioListener.h"

#include "core/runtime/AudioManager.h"
#include "engine/objects/Describe.h"

DESCRIBE(UpdateAudioListener, (), ())

void UpdateAudioListener::OnLateUpdate() { AudioManager::audioListener().Owner().SetPosition(Owner().Position()); }
