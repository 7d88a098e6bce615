#include "visuals/effects/LogoAnimator.h"

#include "engine/render/MeshFilter.h"
#include "engine/resources/Scenes.h"
#include "game/flow/GameManager.h"
#include "game/player/Player.h"
#include "mesh/MeshData.h"
#include "support/GameWorld.h"

#include <gtest/gtest.h>

namespace {
class LogoAnimatorTest : public testing::Test {
protected:
	LogoAnimatorTest() { world.FlyFor(3); } // past the menu's own delayed Show
	int FramesUntil(float flyPosition) {
		int frames = 0;
		for (; logo.FlyPosition() != flyPosition && frames < 1000; ++frames) world.Engine().Step();
		return frames;
	}

	GameWorld world;
	LogoAnimator& logo = *Scenes::FindFirst<LogoAnimator>();
	MeshRenderer& metal = *logo.Owner().FindBelow<MeshRenderer>();
};
} // namespace

TEST_F(LogoAnimatorTest, TheShownTitleIsCenteredInTheUpperHalf) {
	logo.Show();
	FramesUntil(0);
	Vec3 low = Vec3::One, high;
	for (const Vec3 vertex : MeshData::NewMesh(metal.Owner().Find<MeshFilter>()->mesh.Get()).verts) {
		const Vec3 onScreen = Player::GetViewCam()->ToViewport(TransformPoint(metal.Owner().ToWorld(), vertex));
		low = Min(low, onScreen);
		high = Max(high, onScreen);
	}
	EXPECT_NEAR(low.x + high.x, 1, 0.02f);
	EXPECT_GT(low.x, 0.1f);
	EXPECT_GT(low.y, 0.6f);
	EXPECT_LT(high.y, 0.9f);
}

TEST_F(LogoAnimatorTest, AFlightReversesWithoutAJumpAndOnlyTheHiddenTitleIsOff) {
	logo.ForceHide();
	EXPECT_FALSE(metal.IsEnabled());
	logo.Show();
	world.Engine().Step();
	EXPECT_TRUE(metal.IsEnabled());
	world.Engine().Step(29);
	logo.Hide();
	EXPECT_NEAR(FramesUntil(1), 30, 1);
	EXPECT_FALSE(metal.IsEnabled());
}

TEST_F(LogoAnimatorTest, ItLeavesThreeTimesAsFastAfterATutorial) {
	logo.ForceHide();
	logo.Show();
	const int flight = FramesUntil(0);
	GameManager::SummedScores().isTutorialLevel = true;
	logo.Hide();
	EXPECT_NEAR(FramesUntil(1), flight / 3.0, 1);
	GameManager::SummedScores().isTutorialLevel = false;
}

TEST(TitleTest, OnlyTheMainMenuShowsTheTitle) {
	GameWorld world;
	const LogoAnimator& logo = *Scenes::FindFirst<LogoAnimator>();
	world.Start("level_thriller");
	EXPECT_EQ(logo.FlyPosition(), 1);
	world.ReturnToMenu().FlyFor(3);
	EXPECT_EQ(logo.FlyPosition(), 0);
	world.StartArtMode().FlyFor(1);
	EXPECT_EQ(logo.FlyPosition(), 1);
}
