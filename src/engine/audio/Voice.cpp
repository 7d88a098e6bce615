#include "engine/audio/Voice.h"

#include <al.h>
#include <alext.h>

#include <algorithm>

Voice::Voice() {
	alGenSources(1, &source_);
	alGenBuffers(BUFFERS, buffers_.data());
	alSourcei(source_, AL_DIRECT_CHANNELS_SOFT, AL_TRUE); // no virtual speakers or panning
}

Voice::~Voice() {
	Stop();
	alDeleteSources(1, &source_);
	alDeleteBuffers(BUFFERS, buffers_.data());
}

void Voice::Play(const AudioClip& clip, double fromSeconds, bool loops) {
	reader_ = AudioClip::Reader(clip);
	if (fromSeconds > 0) reader_.Seek(int(fromSeconds * clip.Rate()));
	rate_ = clip.Rate();
	QueueBuffers(BUFFERS / 2, loops); // Refill adds the others, which spreads the decoding over several frames
	alSourcePlay(source_);
}

void Voice::Stop() {
	alSourceStop(source_);
	Unqueue(AL_BUFFERS_QUEUED);
	reader_ = {};
}

void Voice::Adjust(float volume, float pitch) {
	alSourcef(source_, AL_MAX_GAIN, std::max(1.0f, volume));
	alSourcef(source_, AL_GAIN, std::max(0.0f, volume));
	alSourcef(source_, AL_PITCH, pitch);
}

void Voice::Refill(bool loops) {
	const int played = Unqueue(AL_BUFFERS_PROCESSED);
	const int before = free_;
	QueueBuffers(2 * played + 1, loops); // more than were played, until all are queued

	int state = AL_INITIAL;
	alGetSourcei(source_, AL_SOURCE_STATE, &state);
	if (free_ < before && state == AL_STOPPED) alSourcePlay(source_); // restart after an underrun
}

bool Voice::IsDone() const {
	int state = AL_STOPPED;
	alGetSourcei(source_, AL_SOURCE_STATE, &state);
	return state == AL_STOPPED;
}

int Voice::Unqueue(int countParameter) {
	int count = 0;
	alGetSourcei(source_, countParameter, &count);
	if (count > 0) alSourceUnqueueBuffers(source_, count, &buffers_[free_]);
	free_ += count;
	return count;
}

void Voice::QueueBuffers(int count, bool loops) {
	for (; count > 0 && free_ > 0 && Queue(buffers_[free_ - 1], loops); count--) free_--;
}

bool Voice::Queue(unsigned buffer, bool loops) {
	int16_t samples[BUFFER_FRAMES * 2];
	const int frames = reader_.Read(samples, BUFFER_FRAMES, loops);
	if (frames == 0) return false;
	alBufferData(buffer, AL_FORMAT_STEREO16, samples, frames * int(2 * sizeof(int16_t)), rate_);
	alSourceQueueBuffers(source_, 1, &buffer);
	return true;
}
