#pragma once

#include "engine/objects/Object.h"

#include <cstdint>
#include <memory>
#include <string>
#include <vector>

// A sound from a WAV or Ogg file. Short clips are decoded into memory; long ones are streamed while they play.
class AudioClip : public Object, public Counted<AudioClip> {
	class StereoFile;

public:
	static Ref<AudioClip> Open(const std::string& file); // null if it can't be read
	AudioClip(std::string name, int rate, std::vector<int16_t> stereo);

	std::string name; // of the file, without folder and extension
	int Rate() const { return rate_; }
	double Seconds() const { return double(frames_) / rate_; }
	std::string Describe() const override { return name; }

	// A read position in a clip. Each playing sound has its own. Creating one allocates only for a streamed clip.
	class Reader {
	public:
		Reader() = default; // reads nothing
		explicit Reader(const AudioClip& clip);
		// Reads up to `frames` stereo frames, wrapping around if it loops. Returns how many were read.
		int Read(int16_t* to, int frames, bool loops);
		void Seek(int frame); // at most the clip's length

	private:
		int ReadNext(int16_t* to, int frames);

		std::shared_ptr<StereoFile> stream_;
		std::shared_ptr<const std::vector<int16_t>> samples_;
		int position_ = 0; // in frames of `samples_`
	};

private:
	AudioClip() = default;

	int rate_ = 44100;
	int64_t frames_ = 0;
	std::string file_;                                    // only for a streamed clip
	std::shared_ptr<const std::vector<int16_t>> samples_; // interleaved stereo; null for a streamed clip
};
