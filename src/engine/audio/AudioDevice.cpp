#include "engine/audio/AudioDevice.h"

#include "engine/resources/Resources.h"

#define AL_ALEXT_PROTOTYPES
#include <alext.h>

#include <cstdlib>
#include <string>

void AudioDevice::Configure() {
	// OpenAL has no API for its settings. It looks for alsoft.conf in these folders, of which the last counts least,
	// and lets the user's own files and ALSOFT_CONF override them all.
	const char* inherited = std::getenv("XDG_CONFIG_DIRS");
	const std::string folders = inherited && *inherited ? inherited : "/etc/xdg";
	setenv("XDG_CONFIG_DIRS", (folders + ":" + Resources::Root() + "/OpenAL").c_str(), true);
	setenv("ALSOFT_LOGLEVEL", "0", false); // or every attempt to reopen a lost device prints an error
}

std::unique_ptr<AudioDevice> AudioDevice::OpenSpeakers() { return WithContext(alcOpenDevice(nullptr), {}); }

std::unique_ptr<AudioDevice> AudioDevice::OpenMemory(int rate) {
	return WithContext(alcLoopbackOpenDeviceSOFT(nullptr), {ALC_FORMAT_CHANNELS_SOFT, ALC_STEREO_SOFT,
															ALC_FORMAT_TYPE_SOFT, ALC_FLOAT_SOFT, ALC_FREQUENCY, rate});
}

std::unique_ptr<AudioDevice> AudioDevice::WithContext(ALCdevice* device, std::vector<ALCint> attributes) {
	if (!device) return nullptr;
	std::unique_ptr<AudioDevice> opened(new AudioDevice(device));
	// A chain of explosions adds up to more than full scale, and the limiter is off by default for float output.
	attributes.insert(attributes.end(), {ALC_OUTPUT_LIMITER_SOFT, ALC_TRUE, 0});
	opened->context_ = alcCreateContext(device, attributes.data());
	if (!opened->context_ || !alcMakeContextCurrent(opened->context_)) return nullptr;
	return opened;
}

AudioDevice::~AudioDevice() {
	alcMakeContextCurrent(nullptr);
	if (context_) alcDestroyContext(context_);
	alcCloseDevice(device_);
}

bool AudioDevice::IsConnected() const {
	ALCint connected = ALC_TRUE;
	alcGetIntegerv(device_, ALC_CONNECTED, 1, &connected);
	return connected;
}

void AudioDevice::Pause(bool paused) { paused ? alcDevicePauseSOFT(device_) : alcDeviceResumeSOFT(device_); }

void AudioDevice::Render(std::span<float> stereo) {
	alcRenderSamplesSOFT(device_, stereo.data(), ALCsizei(stereo.size() / 2));
}
