#include "core/runtime/AudioManager.h"

#include "core/containers/OrderedMap.h"
#include "core/containers/Text.h"
#include "core/helpers/RandomPicks.h"
#include "core/runtime/AudioStore.h"
#include "engine/base/PerApp.h"
#include "engine/objects/Describe.h"
#include "maths/ZELRandoms.h"
#include "persistence/ConfigPersistent.h"
#include "persistence/GameRuntimeSetup.h"

DESCRIBE(AudioManager, (musicSource), ())

namespace {

// A little different each time, so that no shot tires.
struct Variation {
	Vec2 pitch, volume;
};

struct Sound {
	AudioTypes id;
	Ref<AudioClip> AudioStore::*clip;
	float volume = 1, pitch = 1;
	bool overlapsItself = true;
	Variation (*variation)() = nullptr;
};

Variation VaryLaser() { return {ZELRandoms::RandomBool(10) ? Vec2{0.83f, 1.1f} : Vec2{0.93f, 1.05f}, {0.9f, 1.1f}}; }
Variation VaryRocket() { return {{0.94f, 1.02f}, {0.95f, 1.041f}}; }

const Sound SOUNDS[] = {
	{AudioTypes::UIClick, &AudioStore::clipUIClick, 0.3f},
	{AudioTypes::melodyStart, &AudioStore::clipLevelStart, 1, 1, false},
	{AudioTypes::melodyDeath, &AudioStore::clipDeath, 0.2f, 1, false},
	{AudioTypes::melodyGameOver, &AudioStore::clipGameOver, 0.15f, 1, false},
	{AudioTypes::getPoint, &AudioStore::clipPoint, 0.4f, 0.5f},
	{AudioTypes::getDamage, &AudioStore::clipDamage},
	{AudioTypes::shieldPowerUp, &AudioStore::clipShieldPowerUp, 0.6f},
	{AudioTypes::insertCoin, &AudioStore::clipInsertCoin},
	{AudioTypes::destroyed, &AudioStore::clipDestroyed, 0.8f},
	{AudioTypes::ricoche, &AudioStore::clipRicoche, 0.4f, 1.1f},
	{AudioTypes::tookdamage, &AudioStore::clipTookDamage, 0.4f, 0.97f},
	{AudioTypes::lockTarget, &AudioStore::clipLockTarget, 0.8f},
	{AudioTypes::blockReflect1, &AudioStore::clipBlockReflect1},
	{AudioTypes::laserShoot, &AudioStore::clipLaserShoot1, 0.6f, 1, true, &VaryLaser},
	{AudioTypes::rocketShoot, &AudioStore::clipLaserShoot1, 0.6f, 1, true, &VaryRocket},
	{AudioTypes::particlesShoot, &AudioStore::clipLaserShoot1, 0.6f},
	{AudioTypes::missileShoot, &AudioStore::clipLaserShoot1, 0.6f, 1, true, &VaryRocket},
	{AudioTypes::bombShoot, &AudioStore::clipLaserShoot1, 0.6f},
	{AudioTypes::blastShoot, &AudioStore::clipLaserShoot1, 0.6f, 1, true, &VaryRocket},
	{AudioTypes::pulserShoot, &AudioStore::clipLaserShoot1, 0.6f, 1, true, &VaryRocket},
};

struct Sounds {
	Ref<AudioManager> manager;
	std::vector<AudioTypes> playedThisFrame;
};

}

static const Ref<AudioManager>& Manager() { return PerApp<Sounds>().manager; }

bool AudioManager::IsInitialized() { return Alive(Manager()); }

void AudioManager::OnWake() {
	PerApp<Sounds>().manager = this;
	PerApp<Sounds>().playedThisFrame.reserve(std::size(SOUNDS));
}

void AudioManager::OnStart() {
	musicSource->loop = true;
	musicSource->volume = 0;
	for (int i = 0; i < 16; ++i)
		sfxSources.push_back(&SceneObject::New(STR::Fast("sfx_", i), &Owner())->Add<AudioSource>());
}

void AudioManager::OnLastUpdate() { PerApp<Sounds>().playedThisFrame.clear(); }

void AudioManager::PlaySound(AudioTypes id) {
	if (!IsInitialized()) return;
	auto& played = PerApp<Sounds>().playedThisFrame;
	const Sound* sound = std::ranges::find(SOUNDS, id, &Sound::id);
	if (sound == std::end(SOUNDS) || std::ranges::find(played, id) != played.end()) return;
	played.push_back(id); // also when it can't be played

	const Ref<AudioClip>& clip = AudioStore::Get().*sound->clip;
	AudioSource* free = nullptr;
	for (const Ref<AudioSource>& source : Manager()->sfxSources) {
		if (!source->IsPlaying())
			free = free ? free : source.Get();
		else if (!sound->overlapsItself && source->Clip() == clip)
			return;
	}
	if (!free) return;

	free->pitch = sound->pitch;
	free->volume = ConfigPersistent::Saved().SfxVolume() * sound->volume;
	if (sound->variation) {
		const Variation vary = sound->variation();
		free->pitch = ZELRandoms::RandomRange(vary.pitch);
		free->volume *= ZELRandoms::RandomRange(vary.volume);
	}
	free->SetClip(clip);
	free->Play();
}

void AudioManager::Pel_ChangeMusic_Mainmenu() {
	if (IsInitialized()) Manager()->ChangeMusic(AudioStore::Get().musicMainmenu);
}

void AudioManager::Pel_ChangeMusic_Level(MusicType type) {
	if (!IsInitialized()) return;
	const AudioStore& store = AudioStore::Get();
	const auto& tracks = type == MusicType::Slow     ? store.musicSlows
						 : type == MusicType::Medium ? store.musicMediums
													 : store.musicFasts;
	Manager()->ChangeMusic(RandomItem(tracks));
}

void AudioManager::StopMusic() {
	if (IsInitialized()) Manager()->ChangeMusic(nullptr);
}

void AudioManager::ChangeMusic(const Ref<AudioClip>& clip) {
	if (fade_ == Fade::None ? musicSource->Clip() == clip : _nextClip == clip) return;
	_nextClip = clip;
	if (musicSource->Clip() == nullptr)
		OnFadedOut();
	else
		FadeMusic(Fade::Out, 0);
}

void AudioManager::OnFadedOut() {
	musicSource->volume = 0;
	musicSource->SetClip(_nextClip);
	fade_ = Fade::None;
	if (_nextClip == nullptr) return;
	musicSource->Play();
	FadeMusic(Fade::In, GameRuntimeSetup::globalMusicMaxVolume * 0.8f * ConfigPersistent::Saved().MusicVolume());
}

void AudioManager::FadeMusic(Fade fade, float toVolume) {
	tweenFade.Stop();
	fade_ = fade;
	const float fromVolume = musicSource->volume;
	tweenFade = Tween(
		GameRuntimeSetup::globalMusicFadeSeconds,
		[this, fromVolume, toVolume](float t) { musicSource->volume = Lerp(fromVolume, toVolume, t); },
		[this, fade] {
			if (fade == Fade::Out)
				OnFadedOut();
			else
				fade_ = Fade::None;
		},
		true);
}

void AudioManager::ChangeMusicVolume(float newVolume) {
	if (!IsInitialized() || Manager()->fade_ == Fade::Out) return; // the next track reads the setting
	Manager()->tweenFade.Stop();
	Manager()->fade_ = Fade::None;
	Manager()->musicSource->volume = newVolume;
}
