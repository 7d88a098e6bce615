#include "engine/audio/AudioClip.h"

#include "engine/base/Log.h"
#include "engine/resources/Resources.h"

#include <sndfile.hh>

#include <algorithm>
#include <filesystem>

// Reads a mono or stereo file as stereo.
class AudioClip::StereoFile {
public:
	explicit StereoFile(const std::string& path) : file_(path) {}
	bool IsReadable() const { return file_ && (file_.channels() == 1 || file_.channels() == 2); }
	SndfileHandle& File() { return file_; }
	int Read(int16_t* to, int frames) {
		const int read = int(file_.readf(to, frames));
		if (file_.channels() == 1)
			for (int i = read - 1; i >= 0; i--) std::fill_n(to + 2 * i, 2, int16_t(to[i]));
		return read;
	}

private:
	SndfileHandle file_;
};

AudioClip::Reader::Reader(const AudioClip& clip) : samples_(clip.samples_) {
	if (!samples_) stream_ = std::make_shared<StereoFile>(clip.file_);
}

int AudioClip::Reader::ReadNext(int16_t* to, int frames) {
	if (stream_) return stream_->Read(to, frames);
	if (!samples_) return 0;
	const int count = std::min(frames, int(samples_->size()) / 2 - position_);
	std::copy_n(samples_->begin() + 2 * position_, 2 * count, to);
	position_ += count;
	return count;
}

void AudioClip::Reader::Seek(int frame) {
	if (stream_) stream_->File().seek(frame, SEEK_SET);
	position_ = frame;
}

int AudioClip::Reader::Read(int16_t* to, int frames, bool loops) {
	int done = 0;
	bool rewound = false;
	while (done < frames) {
		const int read = ReadNext(to + 2 * done, frames - done);
		done += read;
		if (read > 0) {
			rewound = false;
			continue;
		}
		if (!loops || rewound) break; // an empty clip would loop for ever
		Seek(0);
		rewound = true;
	}
	return done;
}

AudioClip::AudioClip(std::string name, int rate, std::vector<int16_t> stereo)
	: name(std::move(name)), rate_(rate), frames_(int64_t(stereo.size()) / 2),
	  samples_(std::make_shared<const std::vector<int16_t>>(std::move(stereo))) {}

Ref<AudioClip> AudioClip::Open(const std::string& path) {
	constexpr double MAX_SECONDS_IN_MEMORY = 10;
	StereoFile file(path);
	if (!file.IsReadable()) return nullptr;
	Ref<AudioClip> clip(new AudioClip());
	clip->name = std::filesystem::path(path).stem();
	clip->rate_ = file.File().samplerate();
	clip->frames_ = file.File().frames();
	if (clip->Seconds() > MAX_SECONDS_IN_MEMORY) {
		clip->file_ = path;
		return clip;
	}
	std::vector<int16_t> samples(std::size_t(clip->frames_) * 2);
	clip->frames_ = file.Read(samples.data(), int(clip->frames_));
	samples.resize(std::size_t(clip->frames_) * 2);
	clip->samples_ = std::make_shared<const std::vector<int16_t>>(std::move(samples));
	return clip;
}

static Ref<Object> ReadClip(const std::string& file, std::string_view) {
	const Ref<AudioClip> clip = AudioClip::Open(file);
	if (clip == nullptr) Log::Error("expected a sound in one or two channels", file);
	return clip;
}
static const AssetKind oggFiles(typeid(AudioClip), "ogg", &ReadClip);
static const AssetKind wavFiles(typeid(AudioClip), "wav", &ReadClip);
