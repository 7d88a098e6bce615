/*
 * Mixes, levels, trims and saves a finished tape. The level methods first measure both channels
 * together and then scale them by one gain, which keeps the stereo balance. Each works on the
 * samples as they are, so a later fade or gain changes the level set before.
 */
#include "Tape.h"

#include <sndfile.hh>

#include <algorithm>
#include <cmath>
#include <iostream>

namespace {
// Converts to an amplitude factor: -20 gives 0.1, and 0 gives 1.
float FromDecibels(float decibels) { return std::pow(10.0f, decibels / 20); }
} // namespace

void Tape::Add(const Tape& other, float volume) {
	for (int i = 0; i < other.Frames(); i++) Add(i, other.left[i] * volume, other.right[i] * volume);
}

void Tape::SetLoudness(float decibels) {
	constexpr int BLOCK = RATE / 10;
	// A mean square, equal to -70 dB. Blocks below it don't count, so pauses don't make the rest
	// louder.
	constexpr double SILENCE = 1e-7;
	double sum = 0;
	int blocks = 0;
	// A last block shorter than 0.1 s is left out, so a tape shorter than that keeps its level.
	for (int start = 0; start + BLOCK <= Frames(); start += BLOCK) {
		double energy = 0;
		for (int i = start; i < start + BLOCK; i++) energy += left[i] * left[i] + right[i] * right[i];
		energy /= 2 * BLOCK;
		if (energy < SILENCE) continue;
		sum += energy;
		blocks++;
	}
	if (blocks == 0) return;
	const float gain = FromDecibels(decibels) / float(std::sqrt(sum / blocks));
	for (std::vector<float>* side : {&left, &right})
		for (float& sample : *side) sample *= gain;
}

void Tape::SetPeak(float decibels) {
	float peak = 0;
	for (const std::vector<float>* side : {&left, &right})
		for (float sample : *side) peak = std::max(peak, std::abs(sample));
	// A silent tape has no peak to divide by.
	if (peak == 0) return;
	const float gain = FromDecibels(decibels) / peak;
	for (std::vector<float>* side : {&left, &right})
		for (float& sample : *side) sample *= gain;
}

void Tape::FadeEnds(double in, double out) {
	// Half a cosine wave: 0 at the tape's edge, 0.5 halfway through the fade, and 1 from its end
	// on.
	const auto smooth = [](double t) { return float(0.5 - 0.5 * std::cos(M_PI * std::min(1.0, t))); };
	for (std::vector<float>* side : {&left, &right})
		for (int i = 0; i < Frames(); i++)
			(*side)[i] *= smooth((i + 0.0) / (in * RATE)) * smooth((Frames() - 1.0 - i) / (out * RATE));
}

void Tape::TrimEnd(float decibels) {
	const float softest = FromDecibels(decibels);
	// Both channels must be soft to lose a frame. One frame is kept, as Add divides by the frame
	// count.
	int end = Frames();
	while (end > 1 && std::abs(left[end - 1]) < softest && std::abs(right[end - 1]) < softest) end--;
	left.resize(end);
	right.resize(end);
}

void Tape::Write(const std::string& path, double quality) const {
	// The channels must match exactly; the slightest difference makes the file stereo.
	const int channels = left == right ? 1 : 2;
	SndfileHandle file(path, SFM_WRITE, SF_FORMAT_OGG | SF_FORMAT_VORBIS, channels, RATE);
	// The encoder takes its quality before the first write.
	file.command(SFC_SET_VBR_ENCODING_QUALITY, &quality, sizeof quality);
	std::vector<float> samples;
	samples.reserve(std::size_t(Frames()) * channels);
	for (int i = 0; i < Frames(); i++) {
		samples.push_back(left[i]);
		if (channels == 2) samples.push_back(right[i]);
	}
	constexpr sf_count_t PORTION = 4096; // the encoder copies each write to its stack
	for (sf_count_t i = 0; i < Frames(); i += PORTION)
		file.writef(&samples[std::size_t(i) * channels], std::min<sf_count_t>(PORTION, Frames() - i));
	std::cout << path << "  " << Seconds() << " s\n";
}
