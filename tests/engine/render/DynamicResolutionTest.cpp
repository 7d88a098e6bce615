#include "engine/render/DynamicResolution.h"

#include <gtest/gtest.h>

#include <algorithm>
#include <random>
#include <vector>

namespace {
// What a frame of 1080 lines costs, as shares of the time that it may take at 60 frames a second.
struct Scene {
	double fixed = 0, pixels = 0;
	double noise = 0; // the largest deviation, as a share of the whole
	int windowLines = 1080;
};

class Rasterizer {
public:
	// Draws in simulated time. Returns the resolution at the start and each one that it changed to.
	std::vector<int> Draw(const Scene& scene, double seconds) {
		std::vector<int> resolutions;
		std::uniform_real_distribution<> noise(1 - scene.noise, 1 + scene.noise);
		for (double elapsed = 0; elapsed < seconds;) {
			const int lines = resolution_.LinesFor(scene.windowLines);
			if (resolutions.empty() || resolutions.back() != lines) resolutions.push_back(lines);
			const double load = (scene.fixed + scene.pixels * lines * lines / (1080 * 1080)) * noise(random_);
			resolution_.AddFrame(scene.windowLines, load);
			elapsed += std::max(load, 1.0) / 60;
		}
		return resolutions;
	}

private:
	DynamicResolution resolution_;
	std::mt19937 random_;
};

const Scene EMPTY{.fixed = 0.05}, CRAWLING{.fixed = 10};
} // namespace

TEST(DynamicResolutionTest, FollowsTheSceneWithinTwoSecondsAndDoesntFlicker) {
	const struct {
		const char* name;
		Scene scene;
		int leastLines, mostLines;
	} cases[] = {
		{"a light scene", {0.2, 0.4}, 1080, 1080},
		{"a heavier one", {0.35, 1.2, 0.1}, 600, 780},
		{"one that is too heavy at any size", {0.8, 2.6}, 540, 540},
		{"a window below the minimum", {0.8, 2.6, 0, 360}, 360, 360},
		{"a 4K window", {0.1, 0.5, 0.1, 2160}, 1200, 1440},
	};
	for (const auto& [name, scene, leastLines, mostLines] : cases)
		for (const Scene& before : {EMPTY, CRAWLING}) {
			SCOPED_TRACE(testing::Message() << name << (before.fixed > 1 ? ", rising" : ", falling"));
			Rasterizer rasterizer;
			rasterizer.Draw({before.fixed, 0, 0, scene.windowLines}, 3);
			rasterizer.Draw(scene, 2);
			const std::vector<int> settled = rasterizer.Draw(scene, 60);
			EXPECT_GE(std::ranges::min(settled), leastLines);
			EXPECT_LE(std::ranges::max(settled), mostLines);
			EXPECT_LE(settled.size(), 2u);
		}
}

TEST(DynamicResolutionTest, AMachineThatManagesTheFullSizeKeepsItThroughHitchesAndNoise) {
	Rasterizer rasterizer;
	for (int i = 0; i < 20; i++) {
		EXPECT_EQ(rasterizer.Draw({.fixed = 0.3, .pixels = 0.6, .noise = 0.1}, 1.3), std::vector{1080});
		EXPECT_EQ(rasterizer.Draw(CRAWLING, 0.4), std::vector{1080}) << "three frames that compile shaders";
	}
}
