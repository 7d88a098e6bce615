#pragma once

#include <cstdint>
#include <string>
#include <vector>

constexpr int RATE = 44100;

// A circular stereo buffer: whatever rings past the end wraps around to the start, so music always loops seamlessly.
class Tape {
public:
	explicit Tape(int frames) : left(frames), right(frames) {}

	int Frames() const { return int(left.size()); }
	double Seconds() const { return double(Frames()) / RATE; }
	void Add(int64_t frame, float l, float r) {
		const auto at = std::size_t(frame % Frames());
		left[at] += l;
		right[at] += r;
	}
	void Add(const Tape& other, float volume = 1);

	void SetLoudness(float decibels); // RMS, not counting silence
	void SetPeak(float decibels);
	void FadeEnds(double in, double out); // seconds
	void TrimEnd(float decibels);         // drops the tail below that level

	// Writes Ogg Vorbis, in mono if both channels are equal. `quality` is 0..1.
	void Write(const std::string& path, double quality) const;

	std::vector<float> left, right;
};
