/*
 * Renders notes onto a tape and applies effects to the whole mix. Play builds a note from up to
 * nine oscillators, a sine below them and noise, sends the sum through one filter per channel,
 * shapes it with the envelope and adds it to what the tape holds. The effects rewrite the tape in
 * place, so they belong after the notes, and their order matters. Those with memory first run over
 * the tape's end, so that a loop's start sounds as if the end had just played.
 */
#include "Synth.h"

#include <algorithm>
#include <array>

namespace {
constexpr double TURN = 2 * M_PI;

// PolyBLEP: smooths a waveform's discontinuity, so that high notes don't alias.
double PolyBlep(double phase, double step) {
	// The correction runs from -1 at the jump to 0 one step later, and below from 0 to 1 just
	// before it. A saw so passes through 0 on both sides of its jump: 1 - 1 before, -1 + 1 after.
	if (phase < step) {
		phase /= step;
		return phase + phase - phase * phase - 1;
	}
	if (phase > 1 - step) {
		phase = (phase - 1) / step;
		return phase * phase + phase + phase + 1;
	}
	return 0;
}

class Oscillator {
public:
	double Next(Wave wave, double step, double bend) {
		phase_ += step;
		// Keeps the phase in 0..1, for negative steps too.
		phase_ -= std::floor(phase_);
		switch (wave) {
		// The bend is in radians and reaches no other waveform, so fm is heard on sine patches
		// alone.
		case Wave::Sine: return std::sin(TURN * phase_ + bend);
		case Wave::Triangle: return 4 * std::abs(phase_ - 0.5) - 1;
		case Wave::Saw: return 2 * phase_ - 1 - PolyBlep(phase_, step);
		case Wave::Pulse: {
			// The phase as seen from the falling edge at 0.5, which needs its own correction with
			// the opposite sign.
			const double half = phase_ + 0.5 - std::floor(phase_ + 0.5);
			return (phase_ < 0.5 ? 1 : -1) + PolyBlep(phase_, step) - PolyBlep(half, step);
		}
		}
		return 0;
	}
	void Start(double phase) { phase_ = phase; }

private:
	double phase_ = 0;
};

double Envelope(const Patch& patch, double time, double length) {
	const auto held = [&](double t) {
		// An attack of 0 skips this ramp and its division.
		if (t < patch.attack) return t / patch.attack;
		return patch.sustain + (1 - patch.sustain) * std::exp(-(t - patch.attack) / patch.decay);
	};
	if (time < length) return held(time);
	// Releases from the level reached, even in mid-attack: with length 0.01 and attack 0.02 that
	// is 0.5. At the end of the release exp(-5), or 0.7%, is left.
	return held(length) * std::exp(-5 * (time - length) / patch.release);
}
} // namespace

double Hertz(double key) { return 440 * std::exp2((key - 69) / 12); }

void Play(Tape& tape, const Patch& patch, double start, double length, double hertz, float loudness) {
	constexpr int MAX_VOICES = 9;
	constexpr int CONTROL = 16; // sample frames between envelope updates
	// The arrays below hold no more voices than this.
	const int voices = std::min(patch.voices, MAX_VOICES);
	std::array<Oscillator, MAX_VOICES> oscillators;
	std::array<double, MAX_VOICES> ratios{}, lefts{}, rights{};
	// The seed depends on pitch and start alone, so a note renders the same in each run.
	const uint32_t seed = uint32_t(hertz * 100) + uint32_t(start * 1000);
	Noise noise(seed), sideNoise(seed + 1);
	for (int v = 0; v < voices; v++) {
		// Runs from -1 to 1: three voices get -1, 0 and 1. A single voice would divide by zero.
		const double spread = voices == 1 ? 0 : 2.0 * v / (voices - 1) - 1;
		ratios[v] = std::exp2(spread * patch.detune / 1200);
		const double pan = std::clamp(patch.pan + patch.width * spread * (v % 2 ? -1 : 1), -1.0, 1.0);
		// Equal-power panning: the squares of both gains add up to 1 / voices, so more voices
		// don't make the note much louder.
		lefts[v] = std::sqrt(0.5 - 0.5 * pan) / std::sqrt(voices);
		rights[v] = std::sqrt(0.5 + 0.5 * pan) / std::sqrt(voices);
		// Random phases keep unison voices from starting as one loud peak.
		oscillators[v].Start(voices == 1 ? 0 : 0.5 + 0.5 * noise.Next());
	}
	Oscillator sub, modulator;
	Filter left, right;
	// The first control update moves nextVolume into volume, so it must already hold the level at
	// time 0.
	double pitch = 1, volume = 0, nextVolume = Envelope(patch, 0, length), bend = 0;
	const auto first = int64_t(std::llround(start * RATE));
	const auto frames = int64_t((length + patch.release) * RATE);
	for (int64_t i = 0; i < frames; i++) {
		const double time = double(i) / RATE;
		if (i % CONTROL == 0) {
			volume = nextVolume;
			nextVolume = Envelope(patch, time + double(CONTROL) / RATE, length);
			const double late = std::min(1.0, time / 0.4);
			// Vibrato grows over the first 0.4 s. With a glide of 1 the pitch starts doubled, and
			// after one glideDecay it is still 2^0.37 = 1.29 times the target.
			pitch = std::exp2(patch.vibrato * late * std::sin(TURN * 5.3 * time) / 1200 +
							  patch.glide * std::exp(-time / patch.glideDecay));
			bend = patch.fm * std::exp(-time / patch.fmDecay);
			const double cutoff = patch.cutoff * std::exp2(patch.sweep * std::exp(-time / patch.sweepDecay));
			left.Set(cutoff, patch.resonance);
			right.Set(cutoff, patch.resonance);
		}
		const double step = hertz * pitch / RATE;
		const double modulation = bend == 0 ? 0 : bend * modulator.Next(Wave::Sine, step * patch.fmRatio, 0);
		double l = 0, r = 0;
		for (int v = 0; v < voices; v++) {
			const double sample = oscillators[v].Next(patch.wave, step * ratios[v], modulation);
			l += sample * lefts[v];
			r += sample * rights[v];
		}
		const double middle = patch.sub * sub.Next(Wave::Sine, step / 2, 0) + patch.noise * noise.Next();
		// Added to one channel and subtracted from the other, this noise cancels out in mono.
		const double side = patch.noise * patch.width * sideNoise.Next();
		left.Feed(l + middle + side);
		right.Feed(r + middle - side);
		// Interpolates between control updates, as steps in volume would be heard as a buzz.
		// Loudness follows the drive, so soft notes are distorted as much as loud ones.
		const double now = (volume + (nextVolume - volume) * double(i % CONTROL) / CONTROL) * loudness;
		const auto shaped = [&](double sample) {
			return float(now * (patch.drive > 0 ? std::tanh(sample * (1 + 6 * patch.drive)) / (1 + patch.drive) : sample));
		};
		// The tape wraps notes past its end, but the start must not be negative.
		tape.Add(first + i, shaped(left.low), shaped(right.low));
	}
}

// A feedback delay network of eight lines.
void AddReverb(Tape& tape, float amount, double seconds, double brightness) {
	constexpr int LINES = 8;
	// These are primes, from 33 to 82 ms, so that the echoes of different lines rarely coincide.
	constexpr std::array<int, LINES> LENGTHS{1447, 1693, 1949, 2221, 2543, 2837, 3251, 3613};
	constexpr int PREDELAY = RATE / 60;
	std::array<std::vector<double>, LINES> lines;
	std::array<double, LINES> gains{}, soft{};
	for (int i = 0; i < LINES; i++) {
		lines[i].resize(LENGTHS[i]);
		// A sample passes a line seconds * RATE / length times in `seconds`, which multiplies up
		// to 0.001, or -60 dB, for each line.
		gains[i] = std::pow(0.001, LENGTHS[i] / (seconds * RATE));
	}
	const double damping = 1 - std::exp(-TURN * brightness / RATE);
	// The input must stay dry while the tape is being overwritten.
	const Tape dry = tape;
	// Negative frames play the tape's end into the lines without output, for at most one tape
	// length.
	const int frames = tape.Frames(), warmUp = std::min(frames, int(seconds * 1.5 * RATE));
	for (int i = -warmUp; i < frames; i++) {
		// The remainder of a negative number is negative in C++, hence the second one.
		const int from = ((i - PREDELAY) % frames + frames) % frames;
		std::array<double, LINES> out{};
		double sum = 0;
		for (int line = 0; line < LINES; line++) {
			const double sample = lines[line][std::size_t(i + warmUp) % lines[line].size()];
			soft[line] += damping * (sample - soft[line]);
			out[line] = soft[line] * gains[line];
			sum += out[line];
		}
		for (int line = 0; line < LINES; line++) {
			const double input = line % 2 ? dry.right[from] : dry.left[from];
			// Needs the sum over all lines, hence two loops. This mix keeps the energy: a lone 1
			// becomes 0.75 in its own line and -0.25 in the seven others, whose squares add up to
			// 1.
			lines[line][std::size_t(i + warmUp) % lines[line].size()] = input + out[line] - sum * 2 / LINES;
		}
		if (i < 0) continue;
		tape.left[i] += amount * float(out[0] - out[2] + out[4] - out[6]);
		tape.right[i] += amount * float(out[1] - out[3] + out[5] - out[7]);
	}
}

void AddEcho(Tape& tape, float amount, double delay, float feedback) {
	const int frames = tape.Frames(), distance = int(delay * RATE);
	const Tape dry = tape;
	Filter left, right;
	left.Set(3500, 0);
	right.Set(3500, 0);
	// Rings of one delay each, which must be at least one frame long: a slot is read just before
	// it is overwritten.
	std::vector<float> toLeft(distance), toRight(distance);
	const int warmUp = std::min(frames, distance * 10);
	for (int i = -warmUp; i < frames; i++) {
		const int from = (i % frames + frames) % frames;
		const auto at = std::size_t(i + warmUp) % toLeft.size();
		const float l = toLeft[at], r = toRight[at];
		// The dry sound enters on the right alone, and each side feeds the other. With feedback
		// 0.45 the echoes are 1 right, 0.45 left and 0.2 right, each duller than the last.
		left.Feed(r * feedback);
		right.Feed((dry.left[from] + dry.right[from]) / 2 + l * feedback);
		toLeft[at] = float(left.low);
		toRight[at] = float(right.low);
		if (i < 0) continue;
		tape.left[i] += amount * l;
		tape.right[i] += amount * r;
	}
}

namespace {
// The filter is primed with the tape's last second, so that a loop has no transient at its start.
template<class Output> void Pass(Tape& tape, double hertz, Output output) {
	for (std::vector<float>* side : {&tape.left, &tape.right}) {
		Filter filter;
		filter.Set(hertz, 0.3);
		// A tape shorter than a second is used whole, as the unsigned difference would wrap
		// around.
		for (std::size_t i = side->size() - std::min<std::size_t>(side->size(), RATE); i < side->size(); i++)
			filter.Feed((*side)[i]);
		for (float& sample : *side) {
			filter.Feed(sample);
			sample = float(output(filter));
		}
	}
}
} // namespace

void HighPass(Tape& tape, double hertz) {
	Pass(tape, hertz, [](const Filter& filter) { return filter.high; });
}
void LowPass(Tape& tape, double hertz) {
	Pass(tape, hertz, [](const Filter& filter) { return filter.low; });
}

// Dividing by the drive keeps quiet samples at their level and limits loud ones to 1 / drive: with
// drive 2, 0.1 stays near 0.099 and 1 becomes 0.48. The drive must not be 0.
void Saturate(Tape& tape, float drive) {
	for (std::vector<float>* side : {&tape.left, &tape.right})
		for (float& sample : *side) sample = std::tanh(sample * drive) / drive;
}
