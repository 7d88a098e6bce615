#include "engine/canvas/GlyphAtlas.h"

#include "engine/resources/Resources.h"

#include <gtest/gtest.h>

static std::string Typeface() { return Resources::FileOf("Fonts/Exo2-Light", "woff2"); }

static int Ink(const GlyphAtlas& atlas, Rect uv) {
	int sum = 0;
	for (int y = 0; y < uv.h * GlyphAtlas::HEIGHT; y++)
		for (int x = 0; x < uv.w * GlyphAtlas::WIDTH; x++)
			sum += atlas.Coverage()[(int(uv.y * GlyphAtlas::HEIGHT) + y) * GlyphAtlas::WIDTH +
									int(uv.x * GlyphAtlas::WIDTH) + x];
	return sum;
}

TEST(GlyphAtlasTest, GlyphsSitUprightOnTheBaseline) {
	GlyphAtlas atlas(Typeface());
	const Glyph capital = atlas.Find('L', 40);
	const Glyph tail = atlas.Find('g', 40);
	const Glyph blank = atlas.Find(' ', 40);
	EXPECT_NEAR(capital.box.y, 0, 2);
	EXPECT_NEAR(capital.box.h, 30, 4);
	EXPECT_LT(tail.box.y, -5);
	EXPECT_EQ(blank.box.h, 0);
	EXPECT_GT(blank.advance, 5);
	EXPECT_GT(atlas.LineHeight(40), atlas.Ascent(40));

	// The foot of an L is at the bottom, which is row 0.
	const Rect lower{capital.uv.x, capital.uv.y, capital.uv.w, capital.uv.h / 2};
	EXPECT_GT(Ink(atlas, lower), Ink(atlas, capital.uv) * 0.55f);
}

TEST(GlyphAtlasTest, ClearsItselfWhenFull) {
	GlyphAtlas atlas(Typeface());
	const Glyph first = atlas.Find('M', 30);
	for (int size = 31; atlas.Generation() == 0 && size < 500; size++)
		for (char letter = 'A'; letter <= 'Z'; letter++) atlas.Find(letter, size);
	EXPECT_EQ(atlas.Generation(), 1);
	const Glyph again = atlas.Find('M', 30);
	EXPECT_EQ(again.box, first.box);
	EXPECT_GT(Ink(atlas, again.uv), 0);
}
