#pragma once

#include "engine/objects/Object.h"

#include <cstdint>
#include <memory>
#include <string>
#include <vector>

// A recorded sound: a WAV or Ogg file. Short ones are kept in memory, music is read while it plays.
class AudioClip : public Object, public Counted<AudioClip> {
public:
	static Ref<AudioClip> Open(const std::string& file); // none when it can't be read
	AudioClip(std::string name, int rate, std::vector<int16_t> stereo);

	std::string name; // the file's, without folder and ending
	int Rate() const { return rate_; }
	double Seconds() const { return double(frames_) / rate_; }
	std::string Describe() const override { return name; }

	// Somewhere in the clip; each sound that plays has its own.
	class Reader {
	public:
		virtual ~Reader() = default;
		// Fills in stereo frames, from the start again where it loops. Returns how many there were.
		int Read(int16_t* to, int frames, bool loops);

	protected:
		virtual int ReadOn(int16_t* to, int frames) = 0;
		virtual void Rewind() = 0;
	};
	std::unique_ptr<Reader> Read() const;

private:
	AudioClip() = default;

	int rate_ = 44100;
	int64_t frames_ = 0;
	std::string file_;                                 // of what is too long to be kept
	std::shared_ptr<const std::vector<int16_t>> kept_; // left and right in turn
};
