#include "extras/ui/SceneDecorations.h"

#include "extras/ui/HelpersScene.h"

#include <cmath>

using SceneDecorationsTest = HelpersScene;

TEST_F(SceneDecorationsTest, AfterHalfASecond) {
	app.Step(30);
	const auto degrees = [](float sineOfHalf) { return 2 * std::asin(sineOfHalf) / DEG_TO_RAD; };
	EXPECT_NEAR(degrees(Rect("Spinner").LocalRotation().z), 5, 0.2f);
	EXPECT_NEAR(Rect("Pulser").LocalScale().x, 4, 0.15f);
	EXPECT_NEAR(Rect("Mover").LocalPosition().x, 10, 0.4f);
	EXPECT_NEAR(degrees(Rect("Tilted").LocalRotation().x), 60 * std::exp(-0.5f), 1.5f);
	EXPECT_EQ(Rect("Level").LocalRotation().w, 1); // the option is off: not even the authored rotation stays
	EXPECT_FALSE(Rect("Quality").Find<UIQuality>());
}
