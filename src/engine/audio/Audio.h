// The machine's speakers, and all that sounds at the moment. Game code uses AudioSource instead.
#pragma once

#include "engine/audio/AudioClip.h"

#include <span>

namespace Audio {
enum class Output {
	Speakers, // or silence, where the machine has none
	Memory,   // for tests that listen
	None,     // sounds begin and end all the same
};
void Open(Output output);    // once, before the first sound; silent without it
void Update(double seconds); // once a frame
void Pause(bool paused);

// A sound that plays has a number; 0 never plays.
int Start(const AudioClip& clip, float volume, float pitch, bool loops);
void Adjust(int sound, float volume, float pitch, bool loops);
void Stop(int sound);
bool IsPlaying(int sound);

// All that went into memory so far: left and right in turn.
constexpr int HEARD_RATE = 48000;
std::span<const float> Heard();
}
