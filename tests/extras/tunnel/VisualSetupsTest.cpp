#include "extras/tunnel/VisualSetups.h"

#include "extras/tunnel/RimDecorations.h"
#include "game/tunnel/WorldCreator.h"
#include "palette/TextureGenerator.h"
#include "support/GameFlight.h"

#include <gtest/gtest.h>

#include <algorithm>
#include <cmath>
#include <set>

TEST(VisualSetupsTest, APresetHasSideCenterAndCornerRimsOnTheWallsAndATubeAround) {
	Flight flight;
	const Vec2 walls = WorldCreator::TunnelDim().wh;
	// The furthest and the nearest point of a setup, where 1 lies on a wall.
	const auto extent = [&](const VisualSetup& setup) {
		std::vector<float> distances;
		for (const Vec2 p : setup.rimSetup_Shared->EdgeMesh_Recycled->Rim())
			distances.push_back(std::max(std::abs(p.x) / walls.x, std::abs(p.y) / walls.y));
		return std::ranges::minmax(distances);
	};
	std::vector<CountedRef<VisualSetup>> setups;
	std::set<size_t> counts;
	for (int i = 0; i < 40; i++) {
		VisualSetups::CreatePreset(*Logic::CurrentLogic()->logic, setups, VisualSetups::ColorGroups::RedPink);
		counts.insert(setups.size());
		std::vector<int> segments;
		for (const auto& setup : setups) segments.push_back(setup->rimSetup_Shared->RimEdgeCount());
		ASSERT_EQ(segments, (setups.size() == 6 ? std::vector{8, 8, 8, 4, 8, 16} : std::vector{8, 8, 8, 4, 4, 4, 16}));
		for (size_t k : {0, 3, 4}) {
			EXPECT_NEAR(extent(*setups[k]).min, 1, 1e-4);
			EXPECT_NEAR(extent(*setups[k]).max, 1, 1e-4);
		}
		EXPECT_GT(extent(*setups[1]).min, 1.019f);
		EXPECT_GT(extent(*setups[2]).min, 1.12f);
		EXPECT_GT(extent(*setups.back()).min, 1.4f);
		EXPECT_EQ(setups.back()->globalBrightness, 0.2f);
		EXPECT_GT(setups[0]->CalcBrightness(), 0);
	}
	EXPECT_EQ(counts, (std::set<size_t>{6, 7}));
}

TEST(VisualSetupsTest, ARimWithNewTexturesShinesLikeThem) {
	TestApp app;
	std::vector<Vec2> rims = {{-1, 1}, {1, 1}};
	const CountedRef<RimSetup> rim = RimSetup::NewRimSetup(rims);
	rim->ProcessLightingData();
	const auto setup = [&](RimCurve falloff) {
		return VisualSetup::NewVisualSetup(rim, TextureGenerator::GetTextureByColor4Type(ColorSet::Red, falloff));
	};
	Reserver stream(StepperIDs::Main_0, ReserveType::Rim, 1, {});
	stream.setups = {setup(RimCurve::CenterLaser)};
	VisualFactory::SetTexture2AllSetups(stream, ColorSet::Red, RimCurve::Thick3, ColorSet::Red, RimCurve::Thick3);
	EXPECT_EQ(stream.setups[0]->CalcBrightness(), setup(RimCurve::Thick3)->CalcBrightness());
}

TEST(VisualSetupsTest, BandsAreWidenedAndMovedOntoTheWall) {
	const std::pair<Vec2, Vec2> cases[] = {{{0.995f, 0.945f}, {1, 0.9f}},
										   {{0.3f, -0.1f}, {0.4f, 0}},
										   {{0.6f, 0.4f}, {0.6f, 0.4f}},
										   {{1.5f, -0.2f}, {1, 0}}};
	for (const auto& [band, fitted] : cases) EXPECT_TRUE(Near(VisualSetups::checkMinSizeAndFit(band, 0.1f), fitted));
}
