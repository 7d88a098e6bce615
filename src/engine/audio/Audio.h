// The audio device and the sounds that are playing. Game code uses AudioSource instead.
#pragma once

#include "engine/audio/AudioClip.h"

#include <span>

namespace Audio {
enum class Output {
	Speakers, // falls back to silence without a device; one that is lost is reopened
	Memory,   // mixes into a buffer that tests can inspect
	None,     // silent, but sounds still start and end on time
};
void Open(Output output);    // once, before the first sound; the default is None
void Update(double seconds); // once per frame
void Pause(bool paused);     // waits for the sound server

// Start returns an ID for the other functions. ID 0 is never playing. Voices are pooled, so starting a clip that is in
// memory allocates nothing outside the audio library.
int Start(const Ref<AudioClip>& clip, float volume, float pitch, bool loops);
void Adjust(int sound, float volume, float pitch, bool loops);
void Stop(int sound);
bool IsPlaying(int sound);

// Everything mixed so far with Output::Memory, as interleaved stereo.
constexpr int RECORDING_RATE = 48000;
std::span<const float> Recording();
} // namespace Audio
