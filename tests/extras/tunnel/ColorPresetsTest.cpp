#include "extras/tunnel/ColorPresets.h"
#include "palette/TextureGenerator.h"
#include "support/TestApp.h"

#include <gmock/gmock.h>

TEST(ColorPresetsTest, RedPinkIsTheTriadOfBrown) {
	TestApp app;
	using namespace VisualHelpers;
	EXPECT_TRUE(presetGoodColorCombinations(ColorGroups::RedPink).empty());
	initPresets();
	initPresets();
	const ColorInfo& brown = TextureGenerator::GetColorInfo(ColorSet::Brown);
	const auto colors = presetGoodColorCombinations(ColorGroups::RedPink);
	EXPECT_EQ(std::vector(colors.begin(), colors.end()),
			  (std::vector{ColorSet::Brown, brown.triadLeft, brown.triadRight}));
}
