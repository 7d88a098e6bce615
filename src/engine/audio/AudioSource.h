#pragma once

#include "engine/audio/AudioClip.h"
#include "engine/objects/Component.h"

// Plays clips, without regard to its position. Volume, pitch and looping may change during playback.
class AudioSource : public Component {
	COMPONENT(AudioSource, Component)
public:
	float volume = 1, pitch = 1;
	bool loop = false;

	const Ref<AudioClip>& Clip() const { return clip; }
	void SetClip(const Ref<AudioClip>& next);  // a different clip, or null, stops playback
	void Play();                               // from the start
	void PlayOnce(const Ref<AudioClip>& once); // overlaps whatever is playing, at the current volume
	void Stop();
	bool IsPlaying() const;

private:
	void OnLateFrame() override;
	void OnDisabled() override { Stop(); }

	Ref<AudioClip> clip;
	int sound_ = 0;
};
