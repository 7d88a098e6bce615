#include "engine/audio/Audio.h"

#include "engine/audio/AudioDevice.h"
#include "engine/audio/Voice.h"
#include "engine/base/Log.h"
#include "engine/base/PerApp.h"
#include "engine/platform/QuietLibraries.h"

#include <algorithm>
#include <chrono>
#include <future>
#include <system_error>

using namespace std::chrono_literals;

namespace {
constexpr size_t INITIAL_SLOTS = 24; // the game's 16 effects and its music, and a few that are draining

// A reusable slot. Sounds are timed by the game's clock, so that they end at the same time with and without a device.
struct Sound {
	Ref<AudioClip> clip;    // null while the slot is free
	int id = 0;             // 0 once it has ended, though its voice may still be draining
	double secondsLeft = 0; // of the clip
	float volume = 1, pitch = 1;
	bool loops = false;
	std::unique_ptr<Voice> voice; // null without a device

	bool IsInUse() const { return clip != nullptr; }

	void Release() {
		clip = nullptr;
		id = 0;
		if (voice) voice->Stop();
	}
};

// Runs on a thread of its own, since each step may block. Returns null only when it is stopped. Each failure doubles
// the wait, because the audio libraries print some lines for each.
std::unique_ptr<AudioDevice> ReopenSpeakers(std::unique_ptr<AudioDevice> lost, std::shared_future<void> stop) {
	constexpr std::chrono::milliseconds FIRST_WAIT = 500ms, LONGEST_WAIT = 30s;
	lost.reset();
	std::unique_ptr<AudioDevice> device;
	for (auto wait = FIRST_WAIT; !device && stop.wait_for(wait) == std::future_status::timeout;
		 wait = std::min(2 * wait, LONGEST_WAIT))
		device = AudioDevice::OpenSpeakers();
	return device;
}

struct Mixer {
	~Mixer() { stopReopening.set_value(); }

	void Open(Audio::Output output) {
		isMemory = output == Audio::Output::Memory;
		{
			const QuietLibraries quiet;
			if (!isMemory) AudioDevice::Configure();
			device = isMemory ? AudioDevice::OpenMemory(Audio::RECORDING_RATE) : AudioDevice::OpenSpeakers();
		}
		if (device)
			CreateVoices();
		else
			Log::Info("no sound device: the game is silent");
	}

	// Sounds that are playing continue from where the clock has taken them.
	void CreateVoices() {
		for (Sound& sound : sounds) {
			sound.voice = std::make_unique<Voice>();
			if (sound.id == 0) continue;
			sound.voice->Adjust(sound.volume, sound.pitch);
			sound.voice->Play(*sound.clip, sound.clip->Seconds() - sound.secondsLeft, sound.loops);
		}
	}

	// While the device is being replaced, this thread makes no OpenAL call, and sounds run on silently.
	void ReplaceLostDevice() {
		if (device && !device->IsConnected()) {
			Log::Info("the sound device was lost: waiting for it to return");
			for (Sound& sound : sounds) sound.voice.reset();
			try {
				reopened = std::async(std::launch::async, ReopenSpeakers, std::move(device), stopped);
			} catch (const std::system_error& error) {
				Log::Warning("the sound device can't be reopened (" + std::string(error.what()) +
							 "): the game is silent");
			}
		} else if (reopened.valid() && reopened.wait_for(0s) == std::future_status::ready) {
			device = reopened.get();
			CreateVoices();
		}
	}

	Sound& FreeSlot() {
		const auto free = std::ranges::find(sounds, false, &Sound::IsInUse);
		if (free != sounds.end()) return *free;
		return sounds.emplace_back(Sound{.voice = device ? std::make_unique<Voice>() : nullptr});
	}

	void Record(double seconds) {
		pendingFrames += seconds * Audio::RECORDING_RATE;
		const auto frames = std::size_t(pendingFrames);
		pendingFrames -= double(frames);
		recording.resize(recording.size() + frames * 2);
		device->Render(std::span(recording).last(frames * 2));
	}

	std::unique_ptr<AudioDevice> device; // outlives the voices
	std::promise<void> stopReopening;
	std::shared_future<void> stopped = stopReopening.get_future();
	std::future<std::unique_ptr<AudioDevice>> reopened;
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
} // namespace

void Audio::Open(Output output) {
	if (output != Output::None && !TheMixer().device) TheMixer().Open(output);
}

void Audio::Update(double seconds) {
	Mixer& mixer = TheMixer();
	mixer.ReplaceLostDevice();
	if (mixer.isMemory && mixer.device) mixer.Record(seconds);
	for (Sound& sound : mixer.sounds) {
		if (!sound.IsInUse()) continue;
		sound.secondsLeft -= seconds * sound.pitch;
		if (sound.secondsLeft <= 0 && !sound.loops) sound.id = 0;
		while (sound.secondsLeft <= 0 && sound.loops) sound.secondsLeft += sound.clip->Seconds();
		if (sound.voice) sound.voice->Refill(sound.loops);
		if (sound.id == 0 && (!sound.voice || sound.voice->IsDone())) sound.Release();
	}
}

void Audio::Pause(bool paused) {
	const Mixer& mixer = TheMixer();
	if (mixer.device && !mixer.isMemory) mixer.device->Pause(paused);
}

int Audio::Start(const Ref<AudioClip>& clip, float volume, float pitch, bool loops) {
	Mixer& mixer = TheMixer();
	if (clip->Seconds() <= 0) return 0;
	Sound& sound = mixer.FreeSlot();
	mixer.lastId++;
	sound.id = mixer.lastId;
	sound.clip = clip;
	sound.secondsLeft = clip->Seconds();
	Adjust(sound.id, volume, pitch, loops);
	if (sound.voice) sound.voice->Play(*clip, 0, loops);
	return sound.id;
}

void Audio::Adjust(int id, float volume, float pitch, bool loops) {
	constexpr float MIN_PITCH = 0.01f;
	Sound* sound = Find(id);
	if (!sound) return;
	sound->volume = volume;
	sound->pitch = std::max(pitch, MIN_PITCH);
	sound->loops = loops;
	if (sound->voice) sound->voice->Adjust(volume, sound->pitch);
}

void Audio::Stop(int id) {
	if (Sound* sound = Find(id)) sound->Release();
}

bool Audio::IsPlaying(int id) { return Find(id); }
std::span<const float> Audio::Recording() { return TheMixer().recording; }
