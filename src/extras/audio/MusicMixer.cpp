/*
 * Moves the volume a step towards 1 or 0 on each OnLastUpdate until it gets there, then rests
 * until the next start or stop.
 */
#include "extras/audio/MusicMixer.h"

#include "core/runtime/Tick.h"
#include "engine/objects/Describe.h"

DESCRIBE(MusicMixer, (asource, fadeSpeed), ())

void MusicMixer::StartPlaying(const Ref<AudioClip>& clip, float speed) {
	fadeSpeed = speed;
	fadeDirection = 1;
	asource->volume = 0;
	asource->SetClip(clip);
	asource->Play();
}

void MusicMixer::StopPlaying(float speed) {
	fadeSpeed = speed;
	fadeDirection = -1;
}

void MusicMixer::OnLastUpdate() {
	if (fadeDirection == 0) return;
	asource->volume = Clamp01(asource->volume + fadeDirection * fadeSpeed * Tick::fDeltaUnpausedTick());
	if (fadeDirection > 0 ? asource->volume < 1 : asource->volume > 0) return;
	// Without a clip IsPlaying is false, so a fading mixer counts as idle only once it is silent.
	if (fadeDirection < 0) asource->SetClip(nullptr);
	fadeDirection = 0;
}
