#include "extras/audio/MusicSetups.h"

#include "core/runtime/ExecutionOrderPre.h"
#include "engine/objects/SceneObject.h"
#include "support/TestApp.h"

#include <gtest/gtest.h>

namespace {
class MusicSetupsTest : public testing::Test {
protected:
	MusicSetupsTest() {
		ExecutionOrderPre::Initialize();
		music.globalFadeSpeed = 1;
		for (const char* name : {"loop a", "loop b", "loop c"})
			music.loopSounds.push_back(New<AudioClip>(name, 8000, std::vector<int16_t>(2 * 8000 * 20)));
		for (Ref<AudioSource>& source : sources) {
			source = &root->Add<AudioSource>();
			MusicMixer& mixer = root->Add<MusicMixer>();
			mixer.asource = source;
			music.audioMixers.push_back(&mixer);
		}
		music.init("loop a 120.5\nloop x 90\nloop b\n\nloop b fast\nloop c 80\r\n");
	}
	std::string Playing(int mixer) const { return Alive(sources[mixer]->Clip()) ? sources[mixer]->Clip()->name : ""; }

	TestApp app;
	Ref<SceneObject> root = SceneObject::New("Music");
	MusicSetups& music = root->Add<MusicSetups>();
	Ref<AudioSource> sources[2];
};
} // namespace

TEST_F(MusicSetupsTest, ShortLinesAndUnknownClipsAreSkipped) {
	ASSERT_EQ(music.Loops().size(), 3u);
	EXPECT_EQ(music.Loops()[0].bpm, 120.5f);
	EXPECT_EQ(music.Loops()[1].bpm, 0);
	EXPECT_EQ(music.Loops()[2].bpm, 80);
}

TEST_F(MusicSetupsTest, TheLastQueuedLoopWaitsForAnIdleMixer) {
	music.NextRandomLoop();
	music.NextRandomLoop();
	app.Step(70);
	EXPECT_EQ(Playing(0), "loop b");
	EXPECT_EQ(Playing(1), "");
	music.NextRandomLoop();
	app.Step(2);
	music.NextRandomLoop(); // wraps around, while the first mixer is still fading out
	app.Step(30);
	EXPECT_EQ(Playing(0), "loop b");
	EXPECT_EQ(Playing(1), "loop c");
	app.Step(40);
	EXPECT_EQ(Playing(0), "loop a");
}

TEST_F(MusicSetupsTest, AMixerFadesItsLoopInAndOut) {
	MusicMixer& mixer = *music.audioMixers[0];
	mixer.StartPlaying(music.Loops()[0].clip, 0.5f);
	app.Step(60);
	EXPECT_NEAR(sources[0]->volume, 0.5f, 0.02f);
	app.Step(63);
	EXPECT_EQ(sources[0]->volume, 1);
	mixer.StopPlaying(1);
	app.Step(63);
	EXPECT_FALSE(mixer.IsPlaying());
}
