#include "engine/audio/AudioSource.h"

#include "engine/audio/Audio.h"
#include "engine/audio/AudioListener.h"
#include "engine/objects/Describe.h"

DESCRIBE(AudioListener, (), ())
DESCRIBE(AudioSource, (clip, volume, pitch, loop), ())

void AudioSource::SetClip(const Ref<AudioClip>& next) {
	if (clip == next) return;
	Stop();
	clip = next;
}

void AudioSource::Play() {
	Stop();
	if (Alive(clip)) sound_ = Audio::Start(clip, volume, pitch, loop);
}

void AudioSource::PlayOnce(const Ref<AudioClip>& once) {
	if (Alive(once)) Audio::Start(once, volume, pitch, false);
}

void AudioSource::Stop() {
	Audio::Stop(sound_);
	sound_ = 0;
}

bool AudioSource::IsPlaying() const { return Audio::IsPlaying(sound_); }
void AudioSource::OnLateFrame() { Audio::Adjust(sound_, volume, pitch, loop); }
