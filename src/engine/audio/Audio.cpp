#include "engine/audio/Audio.h"

#include "engine/audio/Voice.h"
#include "engine/base/Log.h"
#include "engine/base/PerApp.h"
#include "engine/platform/QuietLibraries.h"

#define AL_ALEXT_PROTOTYPES
#include <alc.h>
#include <alext.h>

#include <algorithm>

namespace {
constexpr size_t INITIAL_SLOTS = 24; // the game's 16 effects and its music, and a few that are draining

// A reusable slot. Sounds are timed by the game's clock, so that they end at the same time with and without a device.
struct Sound {
	bool isInUse = false;
	int id = 0;                          // 0 once it has ended, though its voice may still be draining
	double seconds = 0, secondsLeft = 0; // of the clip
	float pitch = 1;
	bool loops = false;
	std::unique_ptr<Voice> voice; // null without a device

	void Release() {
		isInUse = false;
		id = 0;
		if (voice) voice->Stop();
	}
};

struct Mixer {
	~Mixer() {
		sounds.clear();
		alcMakeContextCurrent(nullptr);
		if (context) alcDestroyContext(context);
		if (device) alcCloseDevice(device);
	}

	void Open(Audio::Output output) {
		isMemory = output == Audio::Output::Memory;
		{
			const QuietLibraries quiet;
			device = isMemory ? alcLoopbackOpenDeviceSOFT(nullptr) : alcOpenDevice(nullptr);
		}
		// A chain of explosions adds up to more than full scale, and the limiter is off by default for float output.
		std::vector<ALCint> attributes{ALC_OUTPUT_LIMITER_SOFT, ALC_TRUE};
		if (isMemory) {
			attributes.insert(attributes.end(), {ALC_FORMAT_CHANNELS_SOFT, ALC_STEREO_SOFT, ALC_FORMAT_TYPE_SOFT,
												 ALC_FLOAT_SOFT, ALC_FREQUENCY, Audio::RECORDING_RATE});
		}
		attributes.push_back(0);
		if (device) context = alcCreateContext(device, attributes.data());
		if (!context || !alcMakeContextCurrent(context)) Log::Info("no sound device: the game is silent");
		for (Sound& sound : sounds)
			if (context) sound.voice = std::make_unique<Voice>();
	}

	Sound& FreeSlot() {
		const auto free = std::ranges::find(sounds, false, &Sound::isInUse);
		if (free != sounds.end()) return *free;
		return sounds.emplace_back(Sound{.voice = context ? std::make_unique<Voice>() : nullptr});
	}

	void Record(double seconds) {
		pendingFrames += seconds * Audio::RECORDING_RATE;
		const auto frames = std::size_t(pendingFrames);
		pendingFrames -= double(frames);
		const std::size_t before = recording.size();
		recording.resize(before + frames * 2);
		alcRenderSamplesSOFT(device, recording.data() + before, ALCsizei(frames));
	}

	ALCdevice* device = nullptr;
	ALCcontext* context = nullptr;
	bool isMemory = false;
	std::vector<Sound> sounds = std::vector<Sound>(INITIAL_SLOTS);
	int lastId = 0;
	std::vector<float> recording;
	double pendingFrames = 0;
};

Mixer& TheMixer() { return PerApp<Mixer>(); }

Sound* Find(int id) {
	if (id == 0) return nullptr;
	for (Sound& sound : TheMixer().sounds)
		if (sound.id == id) return &sound;
	return nullptr;
}
}

void Audio::Open(Output output) {
	if (output != Output::None && !TheMixer().device) TheMixer().Open(output);
}

void Audio::Update(double seconds) {
	Mixer& mixer = TheMixer();
	if (mixer.isMemory && mixer.context) mixer.Record(seconds);
	for (Sound& sound : mixer.sounds) {
		if (!sound.isInUse) continue;
		sound.secondsLeft -= seconds * sound.pitch;
		if (sound.secondsLeft <= 0 && !sound.loops) sound.id = 0;
		while (sound.secondsLeft <= 0 && sound.loops) sound.secondsLeft += sound.seconds;
		if (sound.voice) sound.voice->Refill(sound.loops);
		if (sound.id == 0 && (!sound.voice || sound.voice->IsDone())) sound.Release();
	}
}

void Audio::Pause(bool paused) {
	ALCdevice* device = TheMixer().device;
	if (!device || TheMixer().isMemory) return;
	paused ? alcDevicePauseSOFT(device) : alcDeviceResumeSOFT(device);
}

int Audio::Start(const AudioClip& clip, float volume, float pitch, bool loops) {
	Mixer& mixer = TheMixer();
	if (clip.Seconds() <= 0) return 0;
	Sound& sound = mixer.FreeSlot();
	sound.isInUse = true;
	mixer.lastId++;
	sound.id = mixer.lastId;
	sound.seconds = clip.Seconds();
	sound.secondsLeft = sound.seconds;
	Adjust(sound.id, volume, pitch, loops);
	if (sound.voice) sound.voice->Play(clip, loops);
	return sound.id;
}

void Audio::Adjust(int id, float volume, float pitch, bool loops) {
	constexpr float MIN_PITCH = 0.01f;
	Sound* sound = Find(id);
	if (!sound) return;
	sound->pitch = std::max(pitch, MIN_PITCH);
	sound->loops = loops;
	if (sound->voice) sound->voice->Adjust(volume, sound->pitch);
}

void Audio::Stop(int id) {
	if (Sound* sound = Find(id)) sound->Release();
}

bool Audio::IsPlaying(int id) { return Find(id); }
std::span<const float> Audio::Recording() { return TheMixer().recording; }
