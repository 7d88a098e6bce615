// Every short sound of the game. What is heard a hundred times a minute is soft, dark and brief; what happens seldom
// may ring.
#include "Effects.h"

#include "Synth.h"

#include <initializer_list>

namespace {
Tape Seconds(double seconds) { return Tape(int(seconds * RATE)); }

// Ends cleanly and as loud as said.
void Finish(Tape& tape, float peak, double in = 0.001, double out = 0.01) {
	HighPass(tape, 30);
	tape.TrimEnd(-60);
	tape.FadeEnds(in, out);
	tape.SetPeak(peak);
}

constexpr Patch TICK{.wave = Wave::Sine, .noise = 0.8f, .attack = 0.0005f, .decay = 0.004f, .sustain = 0, .release = 0.01f,
					 .cutoff = 5200, .resonance = 0.3f};
constexpr Patch BELL{.wave = Wave::Sine, .fm = 1.6f, .fmRatio = 3.01f, .fmDecay = 0.08f, .attack = 0.001f, .decay = 0.16f,
					 .sustain = 0, .release = 0.25f, .cutoff = 12000};
constexpr Patch PLUCK{.wave = Wave::Saw, .voices = 3, .detune = 9, .width = 0.5f, .sub = 0.3f, .attack = 0.002f,
					  .decay = 0.22f, .sustain = 0.15f, .release = 0.3f, .cutoff = 1500, .resonance = 0.25f, .sweep = 2.2f,
					  .sweepDecay = 0.09f};

Tape Click() {
	Tape tape = Seconds(0.15);
	Play(tape, {.wave = Wave::Sine, .attack = 0.0005f, .decay = 0.012f, .sustain = 0, .release = 0.02f, .glide = 0.7f,
				.glideDecay = 0.006f}, 0, 0.04, 1500);
	Play(tape, TICK, 0, 0.01, 3000, 0.4f);
	Finish(tape, -3);
	return tape;
}

Tape KeyClick() {
	Tape tape = Seconds(0.15);
	Play(tape, TICK, 0, 0.01, 1200, 0.8f);
	Play(tape, {.wave = Wave::Triangle, .attack = 0.0005f, .decay = 0.015f, .sustain = 0, .release = 0.02f, .glide = 0.5f,
				.glideDecay = 0.005f}, 0.004, 0.04, 420);
	Finish(tape, -6);
	return tape;
}

Tape Laser() {
	Tape tape = Seconds(0.5);
	Play(tape, {.wave = Wave::Saw, .voices = 2, .detune = 14, .sub = 0.5f, .attack = 0.001f, .decay = 0.06f, .sustain = 0,
				.release = 0.06f, .cutoff = 1900, .resonance = 0.35f, .sweep = 1.3f, .sweepDecay = 0.03f, .glide = 1.9f,
				.glideDecay = 0.045f}, 0, 0.16, 260);
	Play(tape, TICK, 0, 0.012, 2400, 0.35f);
	Finish(tape, -4);
	return tape;
}

Tape Ricochet() {
	Tape tape = Seconds(0.8);
	Play(tape, {.wave = Wave::Sine, .fm = 2.2f, .fmRatio = 1.41f, .fmDecay = 0.05f, .attack = 0.0005f, .decay = 0.11f,
				.sustain = 0, .release = 0.1f, .glide = 0.9f, .glideDecay = 0.13f}, 0, 0.3, 1050);
	Play(tape, TICK, 0, 0.01, 4000, 0.5f);
	Finish(tape, -3);
	return tape;
}

Tape EnemyHit() {
	Tape tape = Seconds(0.4);
	Play(tape, {.wave = Wave::Sine, .noise = 0.5f, .fm = 3.5f, .fmRatio = 2.76f, .fmDecay = 0.03f, .attack = 0.0005f,
				.decay = 0.035f, .sustain = 0, .release = 0.04f, .cutoff = 3800, .resonance = 0.2f, .drive = 0.2f}, 0, 0.1, 340);
	Finish(tape, -3);
	return tape;
}

Tape Bounce() {
	Tape tape = Seconds(0.5);
	Play(tape, {.wave = Wave::Triangle, .sub = 0.4f, .attack = 0.001f, .decay = 0.07f, .sustain = 0, .release = 0.06f,
				.cutoff = 1200, .glide = 0.6f, .glideDecay = 0.02f}, 0, 0.2, 170);
	Finish(tape, -6);
	return tape;
}

// A body of light bursts: a blow, the fire that sinks, and splinters that ring to both sides.
Tape Destroyed() {
	Tape tape = Seconds(2.5);
	Play(tape, {.wave = Wave::Sine, .attack = 0.001f, .decay = 0.2f, .sustain = 0, .release = 0.2f, .glide = 1.7f,
				.glideDecay = 0.05f, .drive = 0.4f}, 0, 0.6, 44, 1.1f);
	Play(tape, {.wave = Wave::Saw, .noise = 1.6f, .attack = 0.001f, .decay = 0.17f, .sustain = 0, .release = 0.3f,
				.cutoff = 420, .resonance = 0.15f, .sweep = 4, .sweepDecay = 0.1f, .drive = 0.3f}, 0, 0.7, 55, 0.8f);
	Noise chance(7);
	for (int i = 0; i < 18; i++) {
		Patch splinter = BELL;
		splinter.decay = 0.05f + 0.05f * (chance.Next() + 1);
		splinter.pan = chance.Next();
		const double when = 0.03 + 0.45 * std::pow(i / 18.0, 1.4);
		Play(tape, splinter, when, 0.2, Hertz(88 + 10 * chance.Next()), 0.16f * float(1 - i / 22.0));
	}
	AddReverb(tape, 0.16f, 0.7, 4000);
	tape.SetPeak(6);
	Saturate(tape, 1); // the blow leaves room for the fire
	Finish(tape, -4, 0.001, 0.15);
	return tape;
}

// The player's own ship is hit: near, low, and wrong in tone.
Tape Damage() {
	Tape tape = Seconds(1.5);
	Play(tape, {.wave = Wave::Sine, .attack = 0.001f, .decay = 0.16f, .sustain = 0, .release = 0.1f, .glide = 1.2f,
				.glideDecay = 0.04f, .drive = 0.5f}, 0, 0.4, 52, 1.2f);
	for (double hertz : {116.5, 123.5, 174.6})
		Play(tape, {.wave = Wave::Pulse, .noise = 0.25f, .attack = 0.002f, .decay = 0.15f, .sustain = 0, .release = 0.12f,
					.cutoff = 900, .resonance = 0.3f, .sweep = 2, .sweepDecay = 0.06f, .glide = 0.3f, .glideDecay = 0.2f,
					.drive = 0.5f}, 0.01, 0.4, hertz, 0.4f);
	Finish(tape, -2, 0.001, 0.08);
	return tape;
}

Tape LockOn() {
	Tape tape = Seconds(0.5);
	constexpr Patch BEEP{.wave = Wave::Pulse, .attack = 0.003f, .decay = 0.5f, .sustain = 0.8f, .release = 0.03f, .cutoff = 2600};
	Play(tape, BEEP, 0, 0.035, Hertz(81), 0.8f);
	Play(tape, BEEP, 0.075, 0.06, Hertz(88), 0.8f);
	Finish(tape, -12); // steady tones sound louder than blows of the same height
	return tape;
}

// Played at half its pitch: an octave lower and twice as long as it is here.
Tape Point() {
	Tape tape = Seconds(0.8);
	Patch bell = BELL;
	bell.release = 0.15f;
	double when = 0;
	for (double key : {88, 92, 95}) {
		Play(tape, bell, when, 0.03, Hertz(key), 0.8f);
		when += 0.032;
	}
	Finish(tape, -3, 0.001, 0.03);
	return tape;
}

Tape Coin() {
	Tape tape = Seconds(1.5);
	constexpr Patch CHIME{.wave = Wave::Pulse, .attack = 0.001f, .decay = 0.2f, .sustain = 0, .release = 0.2f, .cutoff = 3600,
						  .sweep = 1, .sweepDecay = 0.05f};
	Play(tape, CHIME, 0, 0.07, Hertz(83), 0.6f);
	Play(tape, CHIME, 0.075, 0.5, Hertz(88), 0.6f);
	Play(tape, BELL, 0.075, 0.4, Hertz(100), 0.4f);
	Finish(tape, -5, 0.001, 0.1);
	return tape;
}

Tape Shield() {
	Tape tape = Seconds(3);
	double when = 0;
	for (double key : {50, 57, 62, 66, 69, 74}) {
		Play(tape, {.wave = Wave::Saw, .voices = 5, .detune = 16, .width = 0.8f, .attack = 0.12f, .decay = 0.5f, .sustain = 0.5f,
					.release = 0.5f, .cutoff = 2600, .resonance = 0.2f, .sweep = -2.5f, .sweepDecay = 0.25f},
			 when, 0.55 - when, Hertz(key), 0.3f);
		Play(tape, BELL, 0.1 + when * 2, 0.2, Hertz(key + 24), 0.18f);
		when += 0.045;
	}
	AddReverb(tape, 0.2f, 1.0);
	Finish(tape, -3, 0.002, 0.3);
	return tape;
}

struct Note {
	double when, length, key; // in quarters
	float loudness = 1;
};

Tape Melody(std::initializer_list<Note> notes, double quarter, const Patch& patch, double seconds) {
	Tape tape = Seconds(seconds);
	for (const Note& note : notes)
		Play(tape, patch, note.when * quarter, note.length * quarter, Hertz(note.key), note.loudness);
	return tape;
}

// Up and away.
Tape LevelStart() {
	Tape tape = Melody({{0, .25, 62}, {.25, .25, 69}, {.5, .25, 74}, {.75, .25, 76}, {1, .25, 78}, {1.25, .25, 81},
						{1.5, 2, 86}, {1.5, 2, 81, .7f}, {1.5, 2, 78, .7f}, {1.5, 2, 50, .9f}, {1.5, 2, 38, .8f}},
					   0.42, PLUCK, 5);
	AddEcho(tape, 0.25f, 0.315);
	AddReverb(tape, 0.14f, 1.3);
	Finish(tape, -3, 0.001, 0.6);
	return tape;
}

// Down, and the last tone sinks away under its own weight.
Tape Death() {
	Patch sinking = PLUCK;
	sinking.glide = 1.0f;
	sinking.glideDecay = 0.5f;
	sinking.sustain = 0.5f;
	Tape tape = Melody({{0, .3, 81}, {.33, .3, 77}, {.66, .3, 74}, {1, .3, 70}, {1.33, .3, 69}}, 0.36, PLUCK, 4.5);
	for (double key : {38, 45, 50, 53}) Play(tape, sinking, 0.6, 0.9, Hertz(key), 0.5f);
	AddReverb(tape, 0.14f, 1.2);
	Finish(tape, -1, 0.001, 0.5);
	return tape;
}

// A look back.
Tape GameOver() {
	Tape tape = Melody({{0, 1, 74}, {1, .5, 72}, {1.5, .5, 69}, {2, 1, 70}, {3, .5, 67}, {3.5, .5, 65}, {4, 2.5, 62},
						{0, 2, 50, .6f}, {0, 2, 57, .4f}, {0, 2, 65, .4f}, {2, 2, 43, .6f}, {2, 2, 55, .4f}, {2, 2, 58, .4f},
						{4, 3, 38, .7f}, {4, 3, 57, .4f}, {4, 3, 64, .4f}, {4, 3, 53, .4f}},
					   0.48, PLUCK, 8);
	AddEcho(tape, 0.18f, 0.36);
	AddReverb(tape, 0.18f, 1.8);
	Finish(tape, -1, 0.001, 1);
	return tape;
}
}

void MakeEffects(const std::string& folder) {
	const std::pair<const char*, Tape (*)()> EFFECTS[] = {
		{"Click", Click}, {"KeyClick", KeyClick}, {"Laser", Laser}, {"Ricochet", Ricochet}, {"EnemyHit", EnemyHit},
		{"Bounce", Bounce}, {"Destroyed", Destroyed}, {"Damage", Damage}, {"LockOn", LockOn}, {"Point", Point},
		{"Coin", Coin}, {"Shield", Shield}, {"LevelStart", LevelStart}, {"Death", Death}, {"GameOver", GameOver}};
	constexpr double QUALITY = 0.8;
	for (const auto& [name, make] : EFFECTS) make().Write(folder + "/" + name + ".ogg", QUALITY);
}
