#pragma once

#include "Tape.h"

#include <cmath>
#include <cstdint>

// The same noise on every run.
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

// Low, band and high of one input, steady at any cutoff.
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

// An instrument. All times are in seconds, all amounts 0..1 unless said.
struct Patch {
	Wave wave = Wave::Saw;
	int voices = 1;    // oscillators beside each other,
	float detune = 0;  // this many cents apart at the outermost,
	float width = 0;   // and spread between left and right
	float sub = 0;     // a sine one octave lower
	float noise = 0;   // spread by `width` too

	float fm = 0, fmRatio = 1, fmDecay = 0.3f; // a second sine bends the first: bells and strings

	float attack = 0.005f, decay = 0.3f, sustain = 0.7f, release = 0.1f;
	float cutoff = 16000, resonance = 0.1f;
	float sweep = 0, sweepDecay = 0.2f; // octaves by which the cutoff starts higher
	float vibrato = 0;                  // cents, coming in late
	float glide = 0;                    // octaves by which the tone starts higher; negative: lower
	float glideDecay = 0.05f;
	float drive = 0;
	float pan = 0; // -1..1
};

// `length` is how long the key is held, `loudness` how hard it was struck.
void Play(Tape& tape, const Patch& patch, double start, double length, double hertz, float loudness = 1);
double Hertz(double key); // 69 is the A of 440 Hz

// Rooms and echoes, added to the tape itself. They too run round it, so the end rings into the start.
void AddReverb(Tape& tape, float amount, double seconds, double brightness = 6000);
void AddEcho(Tape& tape, float amount, double delay, float feedback = 0.45f); // to and fro between left and right
void HighPass(Tape& tape, double hertz);
void LowPass(Tape& tape, double hertz);
void Saturate(Tape& tape, float drive); // rounds the peaks off, 1 = hardly
