#pragma once

#include "Synth.h"

#include <string_view>
#include <vector>

// One bar's harmony: what the bass plays, and the chord above it.
struct Harmony {
	int bass = 0;
	std::vector<int> chord;
};
// "D2 F3 A3 C4 | Bb1 F3 A3 D4": bars, each its bass tone and then its chord.
std::vector<Harmony> Chords(std::string_view text);

enum class Drum { Kick, Snare, Clap, Hat, OpenHat, Shaker, Tom, Crash };

// Players who share a beat. A bar has 16 steps, each a whole number of frames, so that the end meets the start.
class Band {
public:
	Band(int framesPerStep, int bars) : framesPerStep_(framesPerStep), bars_(bars) {}

	Tape Track() const { return Tape(framesPerStep_ * 16 * bars_); }
	double Seconds(double steps) const { return steps * framesPerStep_ / RATE; }

	// Plays a pattern over the harmonies, one bar after the other; a pattern of several bars runs on through them.
	// x the bass tone, o an octave above it, f its fifth, 0..9 the chord's tones from below, C the whole chord,
	// - holds on, . rests.
	void Play(Tape& track, const Patch& patch, int bar, const std::vector<Harmony>& harmonies, std::string_view pattern,
			  int transpose = 0, float loudness = 1) const;
	// "A4/6 C5/2 -/8": tones or rests, and how many steps they last.
	void Sing(Tape& track, const Patch& patch, int bar, std::string_view melody, int transpose = 0, float loudness = 1) const;
	// X hard, x, o soft; the pattern is repeated for so many bars.
	void Beat(Tape& track, Drum drum, int bar, int bars, std::string_view pattern);
	// Noise that rises until the bar after it begins.
	void Rise(Tape& track, int bar, int bars) const;

	// Makes room for each kick.
	void Duck(Tape& track, float depth) const;

private:
	int framesPerStep_, bars_;
	std::vector<int> kicks_; // frames
};
