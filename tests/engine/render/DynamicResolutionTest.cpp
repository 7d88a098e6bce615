#include "engine/render/DynamicResolution.h"

#include <gtest/gtest.h>

#include <algorithm>
#include <random>
#include <span>
#include <vector>

namespace {
// What a frame of 1080 lines costs, as shares of the time that it may take.
struct Scene {
	double fixed = 0, pixels = 0;
	double noise = 0; // the largest deviation, as a share of the whole
	int windowLines = 1080;
};

class Rasterizer {
public:
	explicit Rasterizer(int frameRate = 60) : budget_(1.0 / frameRate) {}

	void OpenPage() { resolution_.OpenPage(); }

	// Draws in simulated time. Returns the resolution at the start and each one that it changed to.
	std::vector<int> Draw(const Scene& scene, double seconds) {
		std::vector<int> resolutions;
		std::uniform_real_distribution<> noise(1 - scene.noise, 1 + scene.noise);
		for (double elapsed = 0; elapsed < seconds;) {
			const int lines = resolution_.LinesFor(scene.windowLines);
			if (resolutions.empty() || resolutions.back() != lines) resolutions.push_back(lines);
			const double load = (scene.fixed + scene.pixels * lines * lines / (1080 * 1080)) * noise(random_);
			resolution_.AddFrame(scene.windowLines, load * budget_, budget_);
			elapsed += std::max(load, 1.0) * budget_;
		}
		return resolutions;
	}

private:
	const double budget_;
	DynamicResolution resolution_;
	std::mt19937 random_;
};

// Half a minute of two flights, recorded without a GPU on three cores: for each half second the fixed and the pixels'
// part of a Scene, in percent.
struct Cost {
	int fixed, pixels;
};
constexpr Cost VURIVARU[] = {{55, 51}, {38, 91}, {37, 94},  {44, 81}, {40, 85}, {42, 93}, {45, 100}, {43, 84}, {46, 73},
							 {42, 74}, {46, 61}, {55, 55},  {55, 60}, {45, 62}, {56, 68}, {59, 60},  {45, 74}, {36, 92},
							 {48, 94}, {40, 91}, {49, 81},  {56, 56}, {60, 51}, {56, 54}, {42, 81},  {44, 68}, {44, 77},
							 {55, 59}, {52, 58}, {45, 60},  {41, 66}, {43, 61}, {44, 65}, {44, 73},  {47, 66}, {42, 68},
							 {43, 68}, {42, 76}, {43, 101}, {41, 80}, {43, 76}, {43, 77}, {39, 97},  {39, 95}, {42, 72},
							 {42, 69}, {43, 77}, {38, 82},  {37, 92}, {40, 74}, {40, 83}, {36, 88},  {52, 64}, {52, 79},
							 {48, 63}, {48, 52}, {39, 80},  {43, 83}, {43, 71}, {56, 55}};
constexpr Cost BOSS_FIGHT[] = {
	{39, 69}, {45, 72}, {46, 77}, {52, 72}, {60, 77}, {58, 95}, {50, 101}, {56, 90},  {58, 78},  {61, 81},
	{51, 97}, {60, 81}, {53, 84}, {54, 78}, {57, 77}, {55, 84}, {42, 91},  {43, 99},  {45, 104}, {41, 98},
	{47, 88}, {46, 93}, {49, 79}, {52, 70}, {53, 72}, {54, 71}, {52, 73},  {53, 74},  {51, 83},  {50, 79},
	{52, 73}, {44, 80}, {42, 82}, {47, 78}, {44, 94}, {52, 74}, {46, 78},  {46, 78},  {45, 91},  {52, 76},
	{47, 66}, {47, 73}, {48, 72}, {50, 68}, {46, 69}, {40, 83}, {41, 75},  {44, 69},  {53, 61},  {55, 65},
	{42, 71}, {42, 77}, {56, 67}, {49, 79}, {59, 83}, {58, 81}, {63, 78},  {55, 123}, {54, 121}, {61, 111}};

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
			rasterizer.OpenPage();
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

TEST(DynamicResolutionTest, IsBackSoonAfterAShortDisturbance) {
	const Scene flight{.fixed = 0.3, .pixels = 0.4, .noise = 0.05};
	const Scene disturbed{.fixed = 0.9, .pixels = 1.2};
	for (const double calm : {2, 20}) {
		Rasterizer rasterizer;
		rasterizer.Draw(flight, calm);
		EXPECT_LT(rasterizer.Draw(disturbed, 1).back(), 1080);
		rasterizer.Draw(flight, 3);
		EXPECT_EQ(rasterizer.Draw(flight, 30), std::vector{1080}) << calm;
	}
}

// Twice the usual cost may well be the flight's own, so it doesn't rise quickly afterwards.
TEST(DynamicResolutionTest, IsBackWithinFourteenSecondsAfterAMomentOfTwiceTheCost) {
	const Scene flight{.fixed = 0.3, .pixels = 0.4, .noise = 0.05};
	const Scene disturbed{.fixed = 0.6, .pixels = 0.8};
	for (const double length : {0.3, 0.5, 1.0})
		for (double calm = 20; calm < 33; calm += 0.5) {
			Rasterizer rasterizer;
			rasterizer.Draw(flight, calm);
			EXPECT_LT(rasterizer.Draw(disturbed, length).back(), 1080);
			rasterizer.Draw(flight, 14);
			EXPECT_EQ(rasterizer.Draw(flight, 6), std::vector{1080}) << length << " s after " << calm;
		}
}

TEST(DynamicResolutionTest, AFlightChangesItRarelyAndTheMenuIsSharpAgainWithinFourSeconds) {
	const Scene menu{.fixed = 0.4, .pixels = 0.6, .noise = 0.05};
	for (const std::span<const Cost> flight : {std::span(VURIVARU), std::span(BOSS_FIGHT)})
		for (const int frameRate : {60, 30})
			for (double slowness = 0.6; slowness < 1.3; slowness += 0.05) {
				SCOPED_TRACE(testing::Message() << (flight.data() == VURIVARU ? "Vurivaru" : "boss") << ", " << slowness
												<< ", " << frameRate << " Hz");
				const auto scaled = [&](Scene scene) {
					scene.fixed *= slowness;
					scene.pixels *= slowness;
					return scene;
				};
				Rasterizer rasterizer(frameRate);
				rasterizer.Draw(CRAWLING, 5);
				rasterizer.OpenPage();
				const int menuLines = rasterizer.Draw(scaled(menu), 10).back();

				rasterizer.OpenPage();
				std::vector<int> resolutions{menuLines};
				for (const auto& [fixed, pixels] : flight)
					for (int lines : rasterizer.Draw(scaled({fixed / 100.0, pixels / 100.0, 0.05}), 0.5))
						if (lines != resolutions.back()) resolutions.push_back(lines);
				EXPECT_LE(resolutions.size(), 1 + 3u) << testing::PrintToString(resolutions);

				rasterizer.OpenPage();
				rasterizer.Draw(scaled(menu), 4);
				resolutions = rasterizer.Draw(scaled(menu), 30);
				EXPECT_EQ(resolutions.size(), 1u) << testing::PrintToString(resolutions);
				EXPECT_NEAR(resolutions[0], menuLines, 60);
			}
}
