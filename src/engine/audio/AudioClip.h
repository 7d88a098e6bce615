#pragma once

#include "engine/objects/Object.h"

#include <cstdint>
#include <memory>
#include <string>
#include <vector>

// A sound from a WAV or Ogg file. Short clips are decoded into memory; long ones are streamed while they play.
class AudioClip : public Object, public Counted<AudioClip> {
public:
	static Ref<AudioClip> Open(const std::string& file); // null if it can't be read
	AudioClip(std::string name, int rate, std::vector<int16_t> stereo);

	std::string name; // of the file, without folder and extension
	int Rate() const { return rate_; }
	double Seconds() const { return double(frames_) / rate_; }
	std::string Describe() const override { return name; }

	// A read position in the clip. Each playing sound has its own.
	class Reader {
	public:
		virtual ~Reader() = default;
		// Reads up to `frames` stereo frames, wrapping around if it loops. Returns how many were read.
		int Read(int16_t* to, int frames, bool loops);

	protected:
		virtual int ReadNext(int16_t* to, int frames) = 0;
		virtual void Rewind() = 0;
	};
	std::unique_ptr<Reader> Read() const;

private:
	AudioClip() = default;

	int rate_ = 44100;
	int64_t frames_ = 0;
	std::string file_;                                    // only for a streamed clip
	std::shared_ptr<const std::vector<int16_t>> samples_; // interleaved stereo; null for a streamed clip
};
