#include "visuals/world/AmbientTexture.h"
#include "support/TestApp.h"

#include <gtest/gtest.h>

TEST(AmbientTextureTest, RimsLightTheTexelsOfTheirDirection) {
	TestApp app;
	AmbientTexture ambient;
	ambient.Add({ColorSet::Lime, {0.01f, 5}, 0.01f});
	ambient.Blend(1);
	const Color above = ambient.Shown()[14];
	EXPECT_GT(above.g, above.r);
	EXPECT_NEAR(ambient.Shown()[13].g, 0.65f * above.g, 1e-5f);
	EXPECT_NEAR(ambient.Shown()[15].g, 0.65f * above.g, 1e-5f);
	EXPECT_EQ(ambient.Shown()[2].g, 0);

	ambient.Blend(0); // the player stands still
	EXPECT_TRUE(Same(ambient.Shown()[14], above));
	ambient.Blend(1); // and nothing glows any more
	EXPECT_EQ(ambient.Shown()[14].g, 0);
}

TEST(AmbientTextureTest, StrongLightKeepsItsHueAndGrayStaysGray) {
	TestApp app;
	AmbientTexture ambient;
	ambient.Add({ColorSet::Red, {5, 0}, 100});
	ambient.Blend(1);
	const Color red = ambient.Shown()[7];
	EXPECT_NEAR(0.299f * red.r + 0.587f * red.g + 0.114f * red.b, 1.2f, 1e-3f);
	EXPECT_GT(red.r, 4 * red.g);
	ambient.Add({ColorSet::Brown, {5, 0}, 100});
	ambient.Blend(1);
	const Color orange = ambient.World()->Pixel(3, 1);
	EXPECT_EQ(orange.r, 1);
	EXPECT_NEAR(orange.g, ambient.Shown()[7].g / ambient.Shown()[7].r, 0.01f);

	ambient.Add({ColorSet::Gray, {-5, 0}, 1});
	ambient.Blend(1);
	const Color gray = ambient.Shown()[8];
	EXPECT_GT(gray.r, 0);
	EXPECT_EQ(gray.r, gray.g);
	EXPECT_EQ(gray.g, gray.b);
}
