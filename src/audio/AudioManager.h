#pragma once

#include "audio/AudioTypes.h"
#include "core/runtime/KeshBehavior.h"
#include "engine/audio/AudioListener.h"
#include "engine/audio/AudioSource.h"
#include "engine/frame/Schedule.h"

// What the game sounds like: up to 16 effects at a time, asked for by number, and one track of music. Before its scene
// is there the game is silent.
class AudioManager : public KeshBehavior, public IKeshUpdate_LastSingle {
	COMPONENT(AudioManager, KeshBehavior)

public:
	static bool IsInitialized();
	static AudioListener& audioListener(); // the one that there is, made at first use

	// How a sound is played. `vary` may change pitch and volume each time.
	struct ClipConf {
		Ref<AudioClip> clip;
		float volume = 1, basePitch = 1;
		bool allowMultiplePlaying = true; // false: not while the same clip still sounds
		void (*vary)(float& pitch, float& volume) = nullptr;
	};
	static void RegisterAudio(AudioTypes sound, const ClipConf& conf); // replaces what was there; none without a clip
	static bool IsRegistered(AudioTypes sound);

	// Once a frame for each sound, however often it is asked for; dropped when all sources are busy.
	static void PlaySound(AudioTypes sound);
	static void PlayUIClick() { PlaySound(AudioTypes::UIClick); }
	static void PlaySoundDelayed(AudioTypes sound, float /*seconds*/) { PlaySound(sound); } // its callers want it now

	// A change takes two seconds to fade out and two to fade in. The track asked for last wins.
	static void Pel_ChangeMusic_Mainmenu();
	static void Pel_ChangeMusic_Level(MusicType type); // one of several
	static void StopMusic();
	static void ChangeMusicTo(std::string_view name); // a file in the music folder; without a name: none
	static void ChangeMusicVolume(float newVolume);

protected:
	void OnWake() override;
	void OnStart() override;
	void OnLastUpdate() override;
	void OnDestroyed() override { tweenFade.Stop(); }

private:
	enum class Fade { None, Out, In };

	static void RegisterGameSounds();
	void ChangeMusic(const Ref<AudioClip>& clip);
	void OnFadedOut();
	void FadeMusic(Fade fade, float toVolume);

	Ref<AudioSource> musicSource;
	std::vector<Ref<AudioSource>> sfxSources;
	Ref<AudioClip> _nextClip; // while a change is under way
	Fade fade_ = Fade::None;
	Handle tweenFade;
};
