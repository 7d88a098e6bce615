/*
 * Plays generated tones and checks when they end, how loud they are and whether they loop without
 * a break. No engine object is used: the fixture advances the object lifecycle and the audio clock
 * by hand, so time passes only through Frames(). With the memory output, the mixed sound can be
 * read back as interleaved stereo samples, which Peak() and the loop test examine.
 */
#include "engine/audio/Audio.h"

#include "engine/audio/AudioSource.h"
#include "engine/base/PerApp.h"
#include "engine/objects/Lifecycle.h"
#include "support/TempFolder.h"

#include <gtest/gtest.h>
#include <sndfile.hh>

#include <cmath>

namespace {
constexpr int RATE = 48000;

// A sine that is louder on the left, in whole periods so that it loops seamlessly.
std::vector<int16_t> Tone(double seconds, double hertz = 480) {
	std::vector<int16_t> samples;
	for (int i = 0; i < int(seconds * RATE); i++) {
		const double wave = std::sin(2 * M_PI * hertz * i / RATE);
		// Each moment adds two samples, left then right, so the vector is twice as long as the
		// number of sample frames.
		samples.push_back(int16_t(wave * 16000));
		samples.push_back(int16_t(wave * 8000));
	}
	return samples;
}

class AudioTest : public testing::Test {
protected:
	~AudioTest() override {
		// Objects end first, while the state kept for the app is still there for them to use.
		Lifecycle::Get().EndAll();
		DropPerApp();
	}
	AudioSource& Source(Ref<AudioClip> clip) {
		AudioSource& source = SceneObject::New("speaker")->Add<AudioSource>();
		source.SetClip(clip);
		return source;
	}
	static void Frames(int count, double seconds = 1 / 60.0) {
		for (int i = 0; i < count; i++) {
			// Starts and late frames run before the audio update, so a new source or a changed
			// setting counts in the same frame.
			Lifecycle::Get().RunStarts();
			Lifecycle::Get().RunLateFrames();
			Audio::Update(seconds);
		}
	}
	// The peak sample of the most recent frames.
	static float Peak(int frames, int channel = 0) {
		float peak = 0;
		// A frame at 60 a second holds 800 samples for each of the two channels. Stepping by two
		// from the channel's index stays on that channel.
		const auto recording = Audio::Recording().last(frames * (RATE / 60) * 2);
		for (std::size_t i = std::size_t(channel); i < recording.size(); i += 2)
			peak = std::max(peak, std::abs(recording[i]));
		return peak;
	}
};
} // namespace

TEST_F(AudioTest, ASoundEndsWithItsClip) {
	// Sounds have to end on time even if no output consumes them.
	for (Audio::Output output : {Audio::Output::None, Audio::Output::Memory}) {
		Audio::Open(output);
		AudioSource& source = Source(New<AudioClip>("tone", RATE, Tone(0.5)));
		source.Play();
		// Half a second is 30 frames, so the tone still plays after 29 and is over after 31. At
		// half the pitch it lasts 60, which lies between 58 and 61.
		Frames(29);
		EXPECT_TRUE(source.IsPlaying());
		Frames(2);
		EXPECT_FALSE(source.IsPlaying());

		source.pitch = 0.5f; // an octave lower and twice as long
		source.Play();
		Frames(58);
		EXPECT_TRUE(source.IsPlaying());
		Frames(3);
		EXPECT_FALSE(source.IsPlaying());
	}
}

TEST_F(AudioTest, VolumeAppliesAndChannelsStaySeparate) {
	Audio::Open(Audio::Output::Memory);
	AudioSource& source = Source(New<AudioClip>("tone", RATE, Tone(1)));
	source.Play();
	Frames(10);
	// 16-bit samples are scaled by 32768, so the left peak is about 0.49 and the right one about
	// 0.24.
	EXPECT_NEAR(Peak(5), 16000 / 32768.0, 0.01);
	EXPECT_NEAR(Peak(5, 1), 8000 / 32768.0, 0.01);
	source.volume = 0.5f;
	Frames(10);
	EXPECT_NEAR(Peak(5), 8000 / 32768.0, 0.01);
	source.SetClip(nullptr);
	EXPECT_FALSE(source.IsPlaying());
	Frames(10);
	EXPECT_LT(Peak(5), 1e-4);
}

TEST_F(AudioTest, ManyLoudSoundsAtOnceDoNotClip) {
	Audio::Open(Audio::Output::Memory);
	const Ref<AudioClip> tone = New<AudioClip>("tone", RATE, Tone(0.5));
	for (int i = 0; i < 8; i++) Source(tone).Play(); // four times full scale
	Frames(20);
	EXPECT_LT(Peak(20), 1.001f);
	EXPECT_GT(Peak(5), 0.7f);
	// Clipping would bring the louder left channel closer to the right one. An unchanged ratio of
	// two to one shows that both were turned down together.
	EXPECT_NEAR(Peak(5, 1), Peak(5) / 2, 0.02f) << "turned down, not cut off";
}

TEST_F(AudioTest, AStreamedClipLoopsSeamlessly) {
	const TempFolder folder;
	const std::string path = folder.path / "loop.wav";
	const std::vector<int16_t> tone = Tone(11);
	// The temporary handle closes the file at the end of this statement, before the clip is opened
	// from it.
	SndfileHandle(path, SFM_WRITE, SF_FORMAT_WAV | SF_FORMAT_PCM_16, 2, RATE)
		.writef(tone.data(), sf_count_t(tone.size()) / 2);
	Audio::Open(Audio::Output::Memory);
	AudioSource& source = Source(AudioClip::Open(path));
	source.loop = true;
	source.Play();
	// The position after this is 11 s, the end of the first pass. The ten long frames add 12 s and
	// lead to 23 s, one second into the third pass.
	Frames(60 * 11);
	Frames(10, 1.2); // a hidden window may get only one frame a second
	EXPECT_TRUE(source.IsPlaying());
	const auto recording = Audio::Recording();
	float steepest = 0;
	// Two samples make a stereo frame, so this skips the first half second and compares neighbors
	// on the left channel.
	for (std::size_t i = RATE; i + 2 < recording.size(); i += 2)
		steepest = std::max(steepest, std::abs(recording[i + 2] - recording[i]));
	EXPECT_LT(steepest, 0.5 * 2 * M_PI * 480 / RATE * 1.05) << "a discontinuity would be steeper than the sine";
	source.loop = false;
	// Nine more seconds lead to 32 s, and the third pass ends at 33 s. Two more go past that end.
	Frames(60 * 9);
	EXPECT_TRUE(source.IsPlaying()) << "the current pass plays to its end";
	Frames(60 * 2);
	EXPECT_FALSE(source.IsPlaying());
}

TEST_F(AudioTest, MissingAndEmptyClipsPlayNothing) {
	EXPECT_TRUE(AudioClip::Open("/nowhere/to/be.ogg") == nullptr);
	AudioSource& source = Source(nullptr);
	source.Play();
	EXPECT_FALSE(source.IsPlaying());
	// A clip without samples must get through both the start and an audio update.
	Source(New<AudioClip>("nothing", RATE, std::vector<int16_t>())).Play();
	Frames(1);
}

TEST_F(AudioTest, ReusedVoicesKeepNothingOfTheirLastSound) {
	Audio::Open(Audio::Output::Memory);
	const Ref<AudioClip> tone = New<AudioClip>("tone", RATE, Tone(0.5));
	std::vector<int> sounds;
	for (int i = 0; i < 40; i++) sounds.push_back(Audio::Start(tone, 0.01f, 2, true)); // more than the pool holds
	Frames(5);
	for (const int sound : sounds) {
		EXPECT_TRUE(Audio::IsPlaying(sound));
		Audio::Stop(sound);
	}

	// The new sound differs from the stopped ones in volume, pitch and looping. A peak near 0.49
	// shows that their volume of 0.01 is gone, and the silence at the end that it doesn't loop.
	Audio::Start(New<AudioClip>("slow", RATE / 2, Tone(0.1)), 1, 1, false); // 12 frames, at another sample rate
	Frames(10);
	EXPECT_NEAR(Peak(2), 0.49f, 0.03f);
	// An old number must not come to mean the new sound, even if that plays on the same voice.
	EXPECT_FALSE(Audio::IsPlaying(sounds[0]));
	Frames(10);
	EXPECT_LT(Peak(2), 0.001f);
}
