#include "engine/audio/Audio.h"

#include "engine/audio/Voice.h"
#include "engine/base/Log.h"
#include "engine/base/PerApp.h"
#include "engine/platform/QuietLibraries.h"

#define AL_ALEXT_PROTOTYPES
#include <alc.h>
#include <alext.h>

#include <algorithm>
#include <list>

namespace {
// Sounds go by the game's clock, so that they end alike with and without speakers.
struct Sound {
	int number = 0;                      // 0: over, though the speakers may still owe its last moments
	double seconds = 0, secondsLeft = 0; // of the clip
	float pitch = 1;
	bool loops = false;
	std::unique_ptr<Voice> voice; // none without speakers
};

class Speakers {
public:
	~Speakers() {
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
		const ALCint memoryFormat[] = {ALC_FORMAT_CHANNELS_SOFT,
									   ALC_STEREO_SOFT,
									   ALC_FORMAT_TYPE_SOFT,
									   ALC_FLOAT_SOFT,
									   ALC_FREQUENCY,
									   Audio::HEARD_RATE,
									   0};
		if (device) context = alcCreateContext(device, isMemory ? memoryFormat : nullptr);
		if (!context || !alcMakeContextCurrent(context)) Log::Info("no sound device: the game is silent");
	}

	void Hear(double seconds) {
		owedFrames += seconds * Audio::HEARD_RATE;
		const auto frames = std::size_t(owedFrames);
		owedFrames -= double(frames);
		const std::size_t before = heard.size();
		heard.resize(before + frames * 2);
		alcRenderSamplesSOFT(device, heard.data() + before, ALCsizei(frames));
	}

	ALCdevice* device = nullptr;
	ALCcontext* context = nullptr;
	bool isMemory = false;
	std::list<Sound> sounds;
	int lastNumber = 0;
	std::vector<float> heard;
	double owedFrames = 0;
};

Speakers& TheSpeakers() { return PerApp<Speakers>(); }

Sound* Find(int number) {
	if (number == 0) return nullptr;
	for (Sound& sound : TheSpeakers().sounds)
		if (sound.number == number) return &sound;
	return nullptr;
}
}

void Audio::Open(Output output) {
	if (output != Output::None && !TheSpeakers().device) TheSpeakers().Open(output);
}

void Audio::Update(double seconds) {
	Speakers& speakers = TheSpeakers();
	if (speakers.isMemory && speakers.context) speakers.Hear(seconds);
	for (Sound& sound : speakers.sounds) {
		sound.secondsLeft -= seconds * sound.pitch;
		if (sound.secondsLeft <= 0 && !sound.loops) sound.number = 0;
		while (sound.secondsLeft <= 0 && sound.loops) sound.secondsLeft += sound.seconds;
		if (sound.voice) sound.voice->Refill(sound.loops);
	}
	speakers.sounds.remove_if(
		[](const Sound& sound) { return sound.number == 0 && (!sound.voice || sound.voice->IsDone()); });
}

void Audio::Pause(bool paused) {
	ALCdevice* device = TheSpeakers().device;
	if (!device || TheSpeakers().isMemory) return;
	paused ? alcDevicePauseSOFT(device) : alcDeviceResumeSOFT(device);
}

int Audio::Start(const AudioClip& clip, float volume, float pitch, bool loops) {
	Speakers& speakers = TheSpeakers();
	if (clip.Seconds() <= 0) return 0;
	Sound& sound = speakers.sounds.emplace_back();
	sound.number = ++speakers.lastNumber;
	sound.seconds = sound.secondsLeft = clip.Seconds();
	if (speakers.context) sound.voice = std::make_unique<Voice>(clip, loops);
	Adjust(sound.number, volume, pitch, loops);
	if (sound.voice) sound.voice->Play();
	return sound.number;
}

void Audio::Adjust(int number, float volume, float pitch, bool loops) {
	constexpr float SLOWEST = 0.01f;
	Sound* sound = Find(number);
	if (!sound) return;
	sound->pitch = std::max(pitch, SLOWEST);
	sound->loops = loops;
	if (sound->voice) sound->voice->Adjust(volume, sound->pitch);
}

void Audio::Stop(int number) {
	if (number != 0) TheSpeakers().sounds.remove_if([&](const Sound& sound) { return sound.number == number; });
}

bool Audio::IsPlaying(int number) { return Find(number); }
std::span<const float> Audio::Heard() { return TheSpeakers().heard; }
