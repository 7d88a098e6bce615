#include "extras/math/ColorSpaceRetro.h"
#include "support/TestApp.h"

#include <gtest/gtest.h>

using namespace ColorSpaceRetro;

static constexpr Color32 BLACK{0, 0, 0}, WHITE{255, 255, 255}, RED{248, 0, 0}, GREEN{0, 248, 0}, BLUE{0, 0, 248};

TEST(RetroColorsTest, GrayBecomesACheckerboardOfBlackAndWhite) {
	TestApp app;
	const auto [first, second] = CreateRetro3DVolumes(std::array{BLACK, WHITE}, 8);
	const std::tuple<int, Color32, Color32> grays[] = {{1, BLACK, BLACK}, {4, BLACK, WHITE}, {7, WHITE, WHITE}};
	for (const auto& [level, inFirst, inSecond] : grays) {
		EXPECT_EQ(ToColor32(first->Pixel(level * 8 + level, level)), inFirst) << level;
		EXPECT_EQ(ToColor32(second->Pixel(level * 8 + level, level)), inSecond) << level;
	}
	EXPECT_EQ(FindClosestColor({130, 130, 130}).perceptedColor, (Color32{127, 127, 127}));
	EXPECT_TRUE(FindClosestColor({100, 100, 100}).cleanColor) << "nearer to the mix, but not by enough";
}

TEST(RetroColorsTest, BlueSelectsTheSliceAndGreenTheRow) {
	TestApp app;
	const std::array palette{BLACK, RED, GREEN, BLUE};
	const Ref<Texture> volume = CreateRetro3DVolumes(palette, 32).second;
	EXPECT_EQ((Int2{volume->Width(), volume->Height()}), (Int2{1024, 32}));
	EXPECT_EQ(ToColor32(volume->Pixel(63, 0)), RED);
	EXPECT_EQ(ToColor32(volume->Pixel(0, 31)), GREEN);
	EXPECT_EQ(ToColor32(volume->Pixel(31 * 32, 0)), BLUE);
	EXPECT_EQ(CreateRetro3DVolumes(palette, 5).second->Pixels(), std::vector(125, BLACK)) << "an unsupported size";
}
