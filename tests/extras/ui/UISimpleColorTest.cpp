#include "extras/ui/UISimpleColor.h"

#include "engine/canvas/Image.h"
#include "extras/ui/HelpersScene.h"

using UISimpleColorTest = HelpersScene;

TEST_F(UISimpleColorTest, ThePowerSetsTheAlphaAlone) {
	const Image& image = *Rect("Fill").Find<Image>();
	Rect("Fill").Find<UISimpleColor>()->SetCurVisualPower(0.3f);
	EXPECT_EQ(image.color.r, 1);
	EXPECT_FLOAT_EQ(image.color.a, 0.3f);
}
