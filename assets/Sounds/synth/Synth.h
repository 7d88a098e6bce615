#pragma once

#include "Tape.h"

#include <cmath>
#include <cstdint>

// Deterministic white noise (xorshift).
class Noise {
public:
	explicit Noise(uint32_t seed = 1) : state_(seed * 2654435761u + 1) {}
	float Next() { // -1..1
		state_ ^= state_ << 13;
		state_ ^= state_ >> 17;
		state_ ^= state_ << 5;
		return float(int32_t(state_)) / 2147483648.0f;
	}

private:
	uint32_t state_;
};

// A state-variable filter with low-, band- and high-pass outputs, stable at any cutoff.
class Filter {
public:
	void Set(double hertz, double resonance) { // resonance 0..1
		g_ = std::tan(M_PI * std::min(hertz, RATE * 0.45) / RATE);
		damping_ = 2 - 1.95 * resonance;
	}
	void Feed(double input) {
		high = (input - (damping_ + g_) * first_ - second_) / (1 + g_ * (damping_ + g_));
		band = g_ * high + first_;
		low = g_ * band + second_;
		first_ = g_ * high + band;
		second_ = g_ * band + low;
	}
	double low = 0, band = 0, high = 0;

private:
	double g_ = 0.1, damping_ = 2, first_ = 0, second_ = 0;
};

enum class Wave { Sine, Triangle, Saw, Pulse };

// An instrument. Times are in seconds, and amounts 0..1 unless noted.
struct Patch {
	Wave wave = Wave::Saw;
	int voices = 1;    // unison oscillators
	float detune = 0;  // of the outermost ones, in cents
	float width = 0;   // their stereo spread
	float sub = 0;     // a sine one octave lower
	float noise = 0;   // spread by `width` too

	float fm = 0, fmRatio = 1, fmDecay = 0.3f; // frequency modulation, for bells and strings

	float attack = 0.005f, decay = 0.3f, sustain = 0.7f, release = 0.1f;
	float cutoff = 16000, resonance = 0.1f;
	float sweep = 0, sweepDecay = 0.2f; // octaves by which the cutoff starts higher
	float vibrato = 0;                  // in cents; fades in
	float glide = 0;                    // octaves by which the pitch starts higher (negative: lower)
	float glideDecay = 0.05f;
	float drive = 0;
	float pan = 0; // -1..1
};

// Plays one note. `length` is the time until its release, `loudness` its velocity.
void Play(Tape& tape, const Patch& patch, double start, double length, double hertz, float loudness = 1);
double Hertz(double key); // of a MIDI key: 69 is 440 Hz

// In-place effects. Reverb and echo wrap around the tape, so that the tail of a loop rings into its start.
void AddReverb(Tape& tape, float amount, double seconds, double brightness = 6000);
void AddEcho(Tape& tape, float amount, double delay, float feedback = 0.45f); // ping-pong
void HighPass(Tape& tape, double hertz);
void LowPass(Tape& tape, double hertz);
void Saturate(Tape& tape, float drive); // soft clipping; 1 = gentle
