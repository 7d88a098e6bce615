// The other tests run on a software rasterizer, but nearly every player takes the renderer's path for GPUs.
#include "engine/render/GpuDriver.h"
#include "engine/render/Graphics.h"
#include "game/flow/LevelSetups.h"
#include "support/GameStageRun.h"
#include "support/GameWorld.h"
#include "support/RenderPath.h"
#include "support/TestImages.h"

#include <gtest/gtest.h>

#include <algorithm>
#include <cstdlib>

namespace {
// The hexagon boss under fire. A GL error fails the test when the TestApp ends.
Pixels DrawFight(RenderPath path) {
	const ForcedRenderPath forced(path);
	TestApp app(DrawingSettings(1920, 1080));
	EXPECT_EQ(IsSoftwareRasterizer(), path == RenderPath::Software);
	Graphics::Running()->SetResolution({960, 540});
	const GameWorld world(app);
	StageRun run(app, {.level = LevelSetups::SalderrunLevelName, .stage = 14});
	EXPECT_TRUE(run.FlyUntil([&] { return run.Report().bossSeconds > 1; }));
	return Graphics::Running()->Read();
}

// Averages squares of pixels, in which jagged edges look like smooth ones.
Pixels Shrink(const Pixels& image) {
	constexpr int SIDE = 20;
	Pixels small{image.width / SIDE, image.height / SIDE, {}};
	for (int y = 0; y < small.height; y++)
		for (int x = 0; x < small.width; x++) {
			Color sum{0, 0, 0, 0};
			for (int i = 0; i < SIDE * SIDE; i++) {
				const int column = x * SIDE + i % SIDE, row = y * SIDE + i / SIDE;
				sum = sum + ToColor(image.colors[size_t(row) * image.width + column]);
			}
			small.colors.push_back(ToColor32(sum * (1.0f / (SIDE * SIDE))));
		}
	return small;
}

// The share of the pixels at which some channel differs by more than `tolerance`.
double ShareDiffering(const Pixels& a, const Pixels& b, int tolerance) {
	int count = 0;
	for (size_t i = 0; i < a.colors.size(); i++) {
		const Color32 p = a.colors[i], q = b.colors[i];
		count += std::max({std::abs(p.r - q.r), std::abs(p.g - q.g), std::abs(p.b - q.b)}) > tolerance;
	}
	return double(count) / double(a.colors.size());
}
} // namespace

TEST(RenderPathsTest, AFightLooksTheSameOnAGpuExceptAtTheEdges) {
	const Pixels software = DrawFight(RenderPath::Software), gpu = DrawFight(RenderPath::Gpu);
	ASSERT_EQ(gpu.colors.size(), software.colors.size());
	Pixels black = software;
	std::ranges::fill(black.colors, Color32{0, 0, 0, 255});
	EXPECT_GT(ShareDiffering(software, black, 64), 0.1) << "the fight is visible";
	EXPECT_GT(ShareDiffering(software, gpu, 8), 0.01) << "multisampling smooths the edges";
	// The fights of 24 stages gave 0.006 at most. Without text, the weakest of ten planted faults, this one gives
	// 0.025.
	EXPECT_LT(ShareDiffering(Shrink(software), Shrink(gpu), 8), 0.0125) << "only edges differ";
}
