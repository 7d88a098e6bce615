#pragma once

#include "engine/audio/AudioClip.h"

#include <array>

// One sound on its way to the speakers, handed over in small portions: decoding never holds up a frame, and three
// quarters of a second lie ready.
class Voice {
public:
	Voice(const AudioClip& clip, bool loops);
	~Voice();
	Voice(const Voice&) = delete;
	Voice& operator=(const Voice&) = delete;

	void Play();
	void Adjust(float volume, float pitch);
	void Refill(bool loops);
	bool IsDone() const; // the last of it has been heard

private:
	bool Queue(unsigned portion, bool loops); // false when the clip has nothing more
	void TakeBack(int queryOfCount);

	static constexpr int PORTIONS = 16, PORTION_FRAMES = 2048;
	std::unique_ptr<AudioClip::Reader> reader_;
	int rate_;
	unsigned source_ = 0;
	std::array<unsigned, PORTIONS> portions_{}; // first those that are free
	int free_ = PORTIONS;
};
