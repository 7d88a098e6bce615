#include "engine/audio/AudioClip.h"

#include "engine/base/Log.h"
#include "engine/resources/Resources.h"

#include <sndfile.hh>

#include <algorithm>
#include <filesystem>

namespace {
// Hands out stereo whatever the file holds.
class StereoFile {
public:
	explicit StereoFile(const std::string& path) : file_(path) {}
	bool IsReadable() const { return file_ && (file_.channels() == 1 || file_.channels() == 2); }
	SndfileHandle& File() { return file_; }
	int Read(int16_t* to, int frames) {
		const int read = int(file_.readf(to, frames));
		if (file_.channels() == 1)
			for (int i = read - 1; i >= 0; i--) to[2 * i] = to[2 * i + 1] = to[i];
		return read;
	}

private:
	SndfileHandle file_;
};

class FileReader : public AudioClip::Reader {
public:
	explicit FileReader(const std::string& path) : file_(path) {}

private:
	int ReadOn(int16_t* to, int frames) override { return file_.Read(to, frames); }
	void Rewind() override { file_.File().seek(0, SEEK_SET); }

	StereoFile file_;
};

class MemoryReader : public AudioClip::Reader {
public:
	explicit MemoryReader(std::shared_ptr<const std::vector<int16_t>> samples) : samples_(std::move(samples)) {}

private:
	int ReadOn(int16_t* to, int frames) override {
		const int count = std::min(frames, int(samples_->size()) / 2 - at_);
		std::copy_n(samples_->begin() + 2 * at_, 2 * count, to);
		at_ += count;
		return count;
	}
	void Rewind() override { at_ = 0; }

	std::shared_ptr<const std::vector<int16_t>> samples_;
	int at_ = 0;
};
}

int AudioClip::Reader::Read(int16_t* to, int frames, bool loops) {
	int done = 0;
	bool rewound = false;
	while (done < frames) {
		const int read = ReadOn(to + 2 * done, frames - done);
		done += read;
		if (read > 0) {
			rewound = false;
			continue;
		}
		if (!loops || rewound) break; // an empty clip has no start to go on from
		Rewind();
		rewound = true;
	}
	return done;
}

AudioClip::AudioClip(std::string name, int rate, std::vector<int16_t> stereo)
	: name(std::move(name)), rate_(rate), frames_(int64_t(stereo.size()) / 2),
	  kept_(std::make_shared<const std::vector<int16_t>>(std::move(stereo))) {}

Ref<AudioClip> AudioClip::Open(const std::string& path) {
	constexpr double LONGEST_KEPT = 10; // seconds
	StereoFile file(path);
	if (!file.IsReadable()) return nullptr;
	Ref<AudioClip> clip(new AudioClip());
	clip->name = std::filesystem::path(path).stem();
	clip->rate_ = file.File().samplerate();
	clip->frames_ = file.File().frames();
	if (clip->Seconds() > LONGEST_KEPT) {
		clip->file_ = path;
		return clip;
	}
	std::vector<int16_t> samples(std::size_t(clip->frames_) * 2);
	clip->frames_ = file.Read(samples.data(), int(clip->frames_));
	samples.resize(std::size_t(clip->frames_) * 2);
	clip->kept_ = std::make_shared<const std::vector<int16_t>>(std::move(samples));
	return clip;
}

std::unique_ptr<AudioClip::Reader> AudioClip::Read() const {
	if (kept_) return std::make_unique<MemoryReader>(kept_);
	return std::make_unique<FileReader>(file_);
}

static Ref<Object> ReadClip(const std::string& file, std::string_view) {
	const Ref<AudioClip> clip = AudioClip::Open(file);
	if (clip == nullptr) Log::Error("expected a sound in one or two channels", file);
	return clip;
}
static const AssetKind music(typeid(AudioClip), "ogg", &ReadClip);
static const AssetKind recordings(typeid(AudioClip), "wav", &ReadClip);
