#pragma once

#include "engine/audio/AudioClip.h"
#include "engine/objects/Component.h"

// Something that sounds, equally loud wherever it is. Volume, pitch and looping may change while it plays.
class AudioSource : public Component {
	COMPONENT(AudioSource, Component)
public:
	float volume = 1, pitch = 1;
	bool loop = false;

	const Ref<AudioClip>& Clip() const { return clip; }
	void SetClip(const Ref<AudioClip>& next);  // another one, or none, ends the present sound
	void Play();                               // from the start
	void PlayOnce(const Ref<AudioClip>& once); // on top of whatever plays, as loud as this source is now
	void Stop();
	bool IsPlaying() const;

private:
	void OnLateFrame() override;
	void OnDisabled() override { Stop(); }

	Ref<AudioClip> clip;
	int sound_ = 0;
};
