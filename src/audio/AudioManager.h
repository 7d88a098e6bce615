#pragma once

#include "audio/AudioTypes.h"
#include "core/runtime/KeshBehavior.h"
#include "engine/audio/AudioListener.h"
#include "engine/audio/AudioSource.h"
#include "engine/frame/Schedule.h"

// Plays up to 16 sound effects at a time, by ID, and one music track. Until its scene is loaded, all calls do nothing.
class AudioManager : public KeshBehavior, public IKeshUpdate_LastSingle {
	COMPONENT(AudioManager, KeshBehavior)

public:
	static bool IsInitialized();
	static AudioListener& audioListener(); // the only listener, created on first use

	// How a sound is played. `vary` may change the pitch and volume of each play.
	struct ClipConf {
		Ref<AudioClip> clip;
		float volume = 1, basePitch = 1;
		bool allowMultiplePlaying = true; // false: refused while the same clip is playing
		void (*vary)(float& pitch, float& volume) = nullptr;
	};
	static void RegisterAudio(AudioTypes sound, const ClipConf& conf); // replaces any entry; ignored without a clip
	static bool IsRegistered(AudioTypes sound);

	// Plays each sound at most once per frame. It is dropped if all sources are busy.
	static void PlaySound(AudioTypes sound);
	static void StopSound(AudioTypes sound); // for melodies: it stops every sound that shares the clip
	static void PlayUIClick() { PlaySound(AudioTypes::UIClick); }
	static void PlaySoundDelayed(AudioTypes sound, float /*seconds*/) { PlaySound(sound); } // at once, despite the name

	// A change fades out for two seconds and in for two. The last request wins.
	static void Pel_ChangeMusic_Mainmenu();            // also ends the melody of a start that was canceled
	static void Pel_ChangeMusic_Level(MusicType type); // a random track of that type
	static void StopMusic();
	static void ChangeMusicTo(std::string_view name); // a file in the music folder; empty stops the music
	static void ChangeMusicVolume(float setting);     // 0 to 1; a running fade goes on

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
	void FadeMusic(Fade fade, float toLevel);
	void SetFadeLevel(float level);

	Ref<AudioSource> musicSource;
	std::vector<Ref<AudioSource>> sfxSources;
	Ref<AudioClip> _nextClip; // while a change is in progress
	Fade fade_ = Fade::None;
	float fadeLevel_ = 0; // from 0, silent, to 1, the configured volume
	Handle tweenFade;
};
