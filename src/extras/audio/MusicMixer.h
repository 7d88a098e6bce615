#pragma once

#include "core/runtime/KeshBehavior.h"
#include "engine/audio/AudioSource.h"

// Fades one loop in or out. Use several to cross-fade between loops.
class MusicMixer : public KeshBehavior, public IKeshUpdate_LastSingle {
	COMPONENT(MusicMixer, KeshBehavior)

public:
	void StartPlaying(const Ref<AudioClip>& clip, float speed); // from silence; `speed` is volume per second
	void StopPlaying(float speed);
	bool IsPlaying() const { return asource->Clip() != nullptr; }

	Ref<AudioSource> asource;

protected:
	void OnLastUpdate() override;

private:
	float fadeSpeed = 0.4f;
	float fadeDirection = 0; // 1 in, -1 out
};
