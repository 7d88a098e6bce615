#pragma once

#include <cstdint>
#include <string>
#include <vector>

constexpr int RATE = 44100;

// Stereo sound of a fixed length whose end meets its start: what rings on past the end is heard at the beginning. So
// music loops without a seam, whatever is played on it.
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

	void SetLoudness(float decibels); // mean of what is not silent
	void SetPeak(float decibels);
	void FadeEnds(double in, double out); // seconds
	void TrimEnd(float decibels);         // cuts what is softer at the end

	// Ogg Vorbis; mono when both sides are alike. `quality` is 0..1.
	void Write(const std::string& path, double quality) const;

	std::vector<float> left, right;
};
