#pragma once

#include "core/runtime/AudioTypes.h"
#include "core/runtime/KeshBehavior.h"
#include "engine/audio/AudioSource.h"
#include "engine/frame/Schedule.h"

// What the game sounds like: up to 16 effects at a time, asked for by number, and one track of music. Before its scene
// is there the game is silent.
class AudioManager : public KeshBehavior, public IKeshUpdate_LastSingle {
	COMPONENT(AudioManager, KeshBehavior)

public:
	static bool IsInitialized();

	// Once a frame for each sound, however often it is asked for; dropped when all sources are busy.
	static void PlaySound(AudioTypes sound);
	static void PlayUIClick() { PlaySound(AudioTypes::UIClick); }

	// A change takes two seconds to fade out and two to fade in. The track asked for last wins.
	static void Pel_ChangeMusic_Mainmenu();
	static void Pel_ChangeMusic_Level(MusicType type); // one of several
	static void StopMusic();
	static void ChangeMusicVolume(float newVolume);

protected:
	void OnWake() override;
	void OnStart() override;
	void OnLastUpdate() override;
	void OnDestroyed() override { tweenFade.Stop(); }

private:
	enum class Fade { None, Out, In };

	void ChangeMusic(const Ref<AudioClip>& clip);
	void OnFadedOut();
	void FadeMusic(Fade fade, float toVolume);

	Ref<AudioSource> musicSource;
	std::vector<Ref<AudioSource>> sfxSources;
	Ref<AudioClip> _nextClip; // while a change is under way
	Fade fade_ = Fade::None;
	Handle tweenFade;
};
