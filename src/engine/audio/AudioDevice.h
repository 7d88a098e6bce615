#pragma once

#include <alc.h>

#include <memory>
#include <span>
#include <vector>

// An open OpenAL device and its context, which is the current one for the lifetime of this object. Opening, pausing
// and closing the speakers wait for the sound server.
class AudioDevice {
public:
	// Gives OpenAL the game's default settings. It reads them once, so call this before the first device is opened.
	static void Configure();

	// Both return null on failure.
	static std::unique_ptr<AudioDevice> OpenSpeakers();
	static std::unique_ptr<AudioDevice> OpenMemory(int rate); // mixes only in Render
	~AudioDevice();
	AudioDevice(const AudioDevice&) = delete;
	AudioDevice& operator=(const AudioDevice&) = delete;

	bool IsConnected() const; // false for good once the sound server has ended or the sound card is gone
	void Pause(bool paused);
	void Render(std::span<float> stereo);

private:
	explicit AudioDevice(ALCdevice* device) : device_(device) {}
	static std::unique_ptr<AudioDevice> WithContext(ALCdevice* device, std::vector<ALCint> attributes);

	ALCdevice* device_;
	ALCcontext* context_ = nullptr;
};
