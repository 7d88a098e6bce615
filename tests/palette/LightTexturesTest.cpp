#include "engine/base/Random.h"
#include "maths/random/RandomStates.h"
#include "palette/CurveRimStripesStore.h"
#include "palette/CurveStores.h"
#include "palette/LookupRamp.h"
#include "palette/TextureGenerator.h"
#include "support/TestApp.h"

#include <gtest/gtest.h>

#include <set>

using RandomMode = CurveRimStripesStore::RandomMode;

namespace {

// Draws a texture anew, since those of the game leave their pixels on the graphics card.
std::vector<Color> Pixels(ColorSet color, const Curve& curve, LookupEdges edges) {
	std::vector<Color> pixels(6 * 64);
	const LookupRamp ramp{.hue = TextureGenerator::GetHueValueForColor(color),
						  .tint = {},
						  .power = CurveColorHelperStore::GetCurve(ColorHelperCurve::Laser1),
						  .saturation = CurveColorHelperStore::GetCurve(ColorHelperCurve::Saturation2),
						  .hueShift = CurveColorHelperStore::GetCurve(ColorHelperCurve::Hue1),
						  .tintPower = CurveColorHelperStore::GetCurve(ColorHelperCurve::TintPower1)};
	RenderLookup(ramp, curve, edges, 6, pixels);
	return pixels;
}

}

TEST(LightTexturesTest, EveryStoreIsFullAndEachProfileKnowsItsMirror) {
	TestApp app;
	const auto isLit = [](const Curve& curve) { return !curve.IsEmpty(); };
	for (int i = 0; i < CurveRimStripesStore::Count(); ++i)
		EXPECT_TRUE(isLit(CurveRimStripesStore::GetCurve(RimCurve(i)))) << i;
	for (int i = 0; i < CurveLightningStore::Count(); ++i)
		EXPECT_TRUE(isLit(CurveLightningStore::GetCurve(LightningCurve(i)))) << i;
	for (int i = 0; i < CurveGlowStore::Count(); ++i) EXPECT_TRUE(isLit(CurveGlowStore::GetCurve(GlowCurve(i)))) << i;
	for (int i = 0; i < CurveMathStore::Count(); ++i) EXPECT_TRUE(isLit(CurveMathStore::GetCurve(MathCurve(i)))) << i;
	for (int i = 0; i < CurveBarStripesStore::Count(); ++i)
		EXPECT_TRUE(isLit(CurveBarStripesStore::GetCurve(BarCurve(i)))) << i;
	for (int i = 0; i < CurveLineStore::Count(); ++i) EXPECT_TRUE(isLit(CurveLineStore::GetCurve(LineCurve(i)))) << i;
	for (const float t : {0.07f, 0.3f, 0.9f})
		EXPECT_NEAR(CurveRimStripesStore::GetCurve(RimCurve::Wall1_Inv).Evaluate(t),
					CurveRimStripesStore::GetCurve(RimCurve::Wall1).Evaluate(1 - t), 1e-5f);
	EXPECT_EQ(CurveRimStripesStore::GetFlippedType(RimCurve::Thick2), RimCurve::Thick2_Inv);
	EXPECT_EQ(CurveRimStripesStore::GetFlippedType(RimCurve::Block_Basic), RimCurve::Block_Basic);
}

TEST(LightTexturesTest, RimsAreDrawnFromTheLevelsSeeds) {
	TestApp app;
	const auto draw = [] {
		std::vector<RimCurve> drawn;
		RandomCurrent::generator().InitSeed(RandomGenerator::Random_1, 7);
		RandomCurrent::generator().InitSeed(RandomGenerator::Visual_2nd, 7);
		for (int i = 0; i < 300; ++i) {
			for (const RandomMode mode :
				 {RandomMode::Anykind, RandomMode::AnySymmetric, RandomMode::SymmetricSingleLines})
				drawn.push_back(CurveRimStripesStore::Random(mode));
		}
		return drawn;
	};
	const std::vector<RimCurve> drawn = draw();
	EXPECT_EQ(drawn, draw());
	for (size_t i = 0; i < drawn.size(); i += 3) {
		EXPECT_NE(drawn[i], RimCurve::TrippleLaser);
		EXPECT_TRUE(CurveRimStripesStore::IsSymmetric(drawn[i + 1]));
		EXPECT_TRUE(drawn[i + 2] == RimCurve::CenterLaser || drawn[i + 2] == RimCurve::Thick ||
					drawn[i + 2] == RimCurve::Thick2);
	}

	std::vector<RimCurve> left;
	CurveRimStripesStore::GetAllTypesAsList(left);
	std::set<RimCurve> taken;
	while (!left.empty()) taken.insert(CurveRimStripesStore::RandomTypeFromListAndRemove(left));
	EXPECT_EQ(taken.size(), 15u);
}

// A strip turns white-hot, pure, deep and dark without a step, and is black where it ends.
TEST(LightTexturesTest, BrightnessRisesSmoothlyInEveryColour) {
	TestApp app;
	const auto grey = [](Color c) { return 0.299f * c.r + 0.587f * c.g + 0.114f * c.b; };
	for (int set = 0; set < int(ColorSet::Last); ++set) {
		for (int type = 0; type < CurveRimStripesStore::Count(); ++type) {
			SCOPED_TRACE(testing::Message() << "set " << set << " curve " << type);
			const auto pixels = Pixels(ColorSet(set), CurveRimStripesStore::GetCurve(RimCurve(type)), {true, true});
			for (int y = 0; y < 64; ++y) {
				EXPECT_TRUE(Same(pixels[y * 6], Color{0, 0, 0, 1}));
				for (int x = 1; x < 6; ++x) {
					const Color c = pixels[x + y * 6];
					ASSERT_TRUE(c.r >= 0 && c.r <= 1 && c.g >= 0 && c.g <= 1 && c.b >= 0 && c.b <= 1);
					EXPECT_GE(grey(c), grey(pixels[x - 1 + y * 6]) - 0.004f);
					EXPECT_TRUE(ColorSet(set) != ColorSet::Gray || (c.r == c.g && c.g == c.b));
				}
			}
			for (int x = 0; x < 6; ++x) {
				EXPECT_EQ(grey(pixels[x]), 0);
				EXPECT_EQ(grey(pixels[x + 63 * 6]), 0);
			}
		}
	}
}

TEST(LightTexturesTest, TexturesAreMadeOnceAndKnowTheirLight) {
	TestApp app;
	const ZelTexture rim = TextureGenerator::GetTextureByColor4Type(ColorSet::Red, RimCurve::Thick3_Inv);
	ASSERT_TRUE(rim.IsValid());
	EXPECT_EQ(rim.color, ColorSet::Red);
	TextureGenerator::WarmupRemaining();
	EXPECT_TRUE(rim.texture == TextureGenerator::GetTextureByColor4Type(ColorSet::Red, RimCurve::Thick3_Inv).texture);
	EXPECT_FALSE(rim.texture == TextureGenerator::GetTextureByColor4Type(ColorSet::Red, RimCurve::Thick3).texture);
	const float light = TextureGenerator::GetLightingScale(rim.texture).value_or(0);
	EXPECT_GT(light, 0.1f);
	EXPECT_LT(light, 0.22f);
	EXPECT_FALSE(TextureGenerator::GetLightingScale(TextureGenerator::GetBlackTexture().texture));
}
