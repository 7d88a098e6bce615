// Checks the shipped sound and music files.
#include "audio/AudioStore.h"
#include "support/TestApp.h"

#include <gtest/gtest.h>

#include <algorithm>
#include <cmath>
#include <utility>

namespace {
std::vector<int16_t> Samples(const AudioClip& clip) {
	std::vector<int16_t> samples(std::size_t(std::lround(clip.Seconds() * clip.Rate())) * 2);
	EXPECT_EQ(clip.Read()->Read(samples.data(), int(samples.size() / 2), false), int(samples.size() / 2));
	return samples;
}
int Peak(std::vector<int16_t>::const_iterator from, std::vector<int16_t>::const_iterator to) {
	return std::abs(*std::max_element(from, to, [](int a, int b) { return std::abs(a) < std::abs(b); }));
}
}

TEST(SoundsTest, EffectsExistAndStartAndEndInSilence) {
	TestApp app;
	const AudioStore& store = AudioStore::Get();
	constexpr int SILENCE = 650; // 2% of full scale
	for (const Ref<AudioClip>& clip :
		 {store.clipUIClick, store.clipLevelStart, store.clipDeath, store.clipGameOver, store.clipPoint,
		  store.clipDamage, store.clipShieldPowerUp, store.clipInsertCoin, store.clipDestroyed, store.clipRicoche,
		  store.clipTookDamage, store.clipLockTarget, store.clipBlockReflect1, store.clipLaserShoot1}) {
		ASSERT_TRUE(Alive(clip));
		const std::vector<int16_t> samples = Samples(*clip);
		EXPECT_GT(Peak(samples.begin(), samples.end()), 6000) << clip->name;
		EXPECT_LT(Peak(samples.begin(), samples.begin() + 4), SILENCE) << clip->name;
		EXPECT_LT(Peak(samples.end() - 20, samples.end()), SILENCE) << clip->name;
	}
}

TEST(SoundsTest, MusicLoopsWithoutASeam) {
	TestApp app;
	const AudioStore& store = AudioStore::Get();
	for (const auto& tracks :
		 {std::vector{store.musicMainmenu}, store.musicSlows, store.musicMediums, store.musicFasts}) {
		ASSERT_FALSE(tracks.empty());
		for (const Ref<AudioClip>& track : tracks) {
			ASSERT_TRUE(Alive(track));
			EXPECT_GE(track->Seconds(), 60);
			EXPECT_LE(track->Seconds(), 180);
			const std::vector<int16_t> samples = Samples(*track);
			std::vector<int> steps; // between neighbouring samples, across the loop point
			for (int i = -2000; i < 2000; i++) {
				const auto at = [&](int sample) {
					return samples[(samples.size() + std::size_t(sample)) % samples.size()];
				};
				steps.push_back(std::abs(at(2 * i) - at(2 * i - 2)));
			}
			const int seam = std::exchange(steps[2000], 0);
			EXPECT_LE(seam, *std::max_element(steps.begin(), steps.end())) << track->name;
		}
	}
}
