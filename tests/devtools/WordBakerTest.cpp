/*
 * Bakes words into textures with a glow and puts such textures together into a centered sentence.
 * The first test judges the baked pixels by brightness, so it needs an engine that draws. The
 * second only measures the layout and uses blank textures of known sizes.
 */
#include "devtools/WordBaker.h"
#include "DrawingApp.h"
#include "engine/resources/Scenes.h"
#include "extras/compositing/CompositorTextGrabber.h"
#include "support/GameDevScenes.h"

#include <gtest/gtest.h>

#include <algorithm>

using BakedTexts = CreateBakedLogos::BakedTexts;

TEST(WordBakerTest, BakesEveryTextWithAGlowAndLeavesNoGrabber) {
	DrawingApp app;
	DevScenes::Open(app, "WordBaker");
	CreateBakedLogos& baker = *Scenes::FindFirst<CreateBakedLogos>();
	DevScenes::Tap(app, "Bake");
	for (int i = 0; i < int(BakedTexts::Last); i++) {
		const std::vector<Color32> pixels = baker.GetWordTexture(BakedTexts(i))->Pixels();
		// Nearly white pixels are strokes and dim ones glow. The gap from 160 to 240 leaves the
		// blurred edges between them out of both counts.
		const auto strokes = std::ranges::count_if(pixels, [](Color32 c) { return c.g > 240; });
		const auto glow = std::ranges::count_if(pixels, [](Color32 c) { return c.g > 10 && c.g < 160; });
		EXPECT_GT(strokes, 20) << i;
		EXPECT_GT(glow, 3 * strokes) << i;
	}
	EXPECT_GT(baker.GetWordTexture(BakedTexts::GameOver)->Width(),
			  3 * baker.GetWordTexture(BakedTexts::Coins)->Width());
	EXPECT_EQ(DevScenes::Find("Words").Children().size(), 3u);
	EXPECT_EQ(Scenes::FindFirst<CompositorTextGrabber>(), nullptr);

	// The reference keeps the old texture for comparison: baking again must make a new object with
	// identical pixels.
	const Ref<Texture> first = baker.GetWordTexture(BakedTexts::Coins);
	baker.Generate();
	EXPECT_NE(baker.GetWordTexture(BakedTexts::Coins), first);
	EXPECT_EQ(baker.GetWordTexture(BakedTexts::Coins)->Pixels(), first->Pixels());
	baker.CleanAll();
	EXPECT_EQ(baker.GetWordTexture(BakedTexts::Coins), nullptr);
}

TEST(WordBakerTest, ASentenceIsCenteredInFrontOfItsGlow) {
	TestApp app;
	DevScenes::Open(app, "WordBaker");
	UIFontGlowBakerCreator& sentence = *Scenes::FindFirst<UIFontGlowBakerCreator>();
	// The null entry takes up no space and gets no image.
	sentence.CreateSentence(std::vector<Ref<Texture>>{New<Texture>(100, 40), nullptr, New<Texture>(60, 90)});
	sentence.AddWord(New<Texture>(80, 40));
	std::vector<float> positions;
	for (const RawImage* word : sentence.wordsRoot->AllBelow<RawImage>())
		positions.push_back(word->Rectangle().AnchoredPosition().x);
	// Each word takes its width plus 10, so 110 + 70 + 90 = 270 and the row starts at -135. The
	// next words follow at -135 + 110 = -25 and -25 + 70 = 45. Adding the last word has to shift
	// the earlier ones too.
	EXPECT_EQ(positions, (std::vector<float>{-135, -25, 45}));

	const UIFontGlowBaker& glow = *sentence.fontGlow;
	EXPECT_EQ(glow.Owner().Children().size(), 4u);
	// The corner piece covers half of the row's 270 and half of a height of 40, plus the extra
	// margin.
	EXPECT_TRUE(Near(glow.botRight->Size(), {135.0f + glow.extraExpand.x, 20.0f + glow.extraExpand.y}));
	sentence.CreateSentence({});
	EXPECT_FALSE(glow.Owner().IsActive());
}
