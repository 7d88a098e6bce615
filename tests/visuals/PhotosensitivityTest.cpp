#include "core/helpers/SceneObjects.h"
#include "engine/base/Math.h"
#include "engine/render/Graphics.h"
#include "engine/resources/Resources.h"
#include "support/TestImages.h"
#include "visuals/effects/ScreenEffectAnimator.h"

#include <gtest/gtest.h>

#include <algorithm>
#include <string_view>
#include <vector>

namespace {
bool IsRed(Color32 c) { return c.r > 72 && float(c.r) > 2.6f * float(std::max(c.g, c.b)); }

// Whether the relative luminance is above 0.1, at which black has flashed.
bool IsBright(Color32 c) {
	const auto linear = [](uint8_t channel) { return Pow(float(channel) / 255, 2.2f); };
	return 0.2126f * linear(c.r) + 0.7152f * linear(c.g) + 0.0722f * linear(c.b) > 0.1f;
}

// Plays a screen effect four times a second. Returns the largest share of any part of the view, a third as wide and
// high, that it lights up at once.
float LargestFlash(std::string_view effect, bool (*isLit)(Color32)) {
	constexpr int WIDTH = 192, HEIGHT = 108, PART_WIDTH = WIDTH / 3, PART_HEIGHT = HEIGHT / 3;
	constexpr int FLASH_FRAMES = 4; // what lights up within them is seen as one flash
	TestApp app(DrawingSettings(WIDTH, HEIGHT));
	const Ref<SceneObject> rig = Instantiate(*Load<SceneObject>("Prefabs/PlayerRig"));
	auto& animator = *FindTransform(*rig, effect)->Find<ScreenEffectAnimator>();

	std::vector<bool> wasLit(WIDTH * HEIGHT);
	std::vector<int> litAt(WIDTH * HEIGHT, -FLASH_FRAMES); // frame numbers
	int largest = 0;
	for (int frame = 0; frame < 60; frame++) {
		if (frame % 15 == 0) animator.Shoot();
		app.Step();
		const Pixels view = Graphics::Running()->Read();
		for (size_t i = 0; i < view.colors.size(); i++) {
			const bool lit = isLit(view.colors[i]);
			if (lit && !wasLit[i]) litAt[i] = frame;
			wasLit[i] = lit;
		}
		for (int top = 0; top <= HEIGHT - PART_HEIGHT; top += PART_HEIGHT / 3)
			for (int left = 0; left <= WIDTH - PART_WIDTH; left += PART_WIDTH / 4) {
				int count = 0;
				for (int y = top; y < top + PART_HEIGHT; y++)
					for (int x = left; x < left + PART_WIDTH; x++) count += frame - litAt[y * WIDTH + x] < FLASH_FRAMES;
				largest = std::max(largest, count);
			}
	}
	return float(largest) / (PART_WIDTH * PART_HEIGHT);
}
} // namespace

// Photosensitive players can stand three flashes a second, and more only if each covers less than a quarter of any part
// of the view that is a third as wide and high.
TEST(PhotosensitivityTest, HitsAndPickUpsInQuickSuccessionFlashOverLessThanAQuarterOfAnyPartOfTheView) {
	const float hit = LargestFlash("EffectDamage", IsRed), pickUp = LargestFlash("EffectHealth", IsBright);
	EXPECT_GT(hit, 0.1f) << "a hit can't be missed";
	EXPECT_LT(hit, 0.25f);
	EXPECT_GT(pickUp, 0.1f);
	EXPECT_LT(pickUp, 0.25f);
}
