#include "core/helpers/SceneObjects.h"
#include "engine/render/Graphics.h"
#include "engine/resources/Resources.h"
#include "support/TestImages.h"
#include "visuals/effects/ScreenEffectAnimator.h"

#include <gtest/gtest.h>

#include <algorithm>
#include <vector>

// Photosensitive players can stand three red flashes a second, and more only if each covers less than a quarter of any
// part of the view that is a third as wide and high.
TEST(PhotosensitivityTest, FourHitsASecondFlashRedOverLessThanAQuarterOfAnyPartOfTheView) {
	constexpr int WIDTH = 192, HEIGHT = 108, PART_WIDTH = WIDTH / 3, PART_HEIGHT = HEIGHT / 3;
	constexpr int FLASH_FRAMES = 4; // what reddens within them is seen as one flash
	TestApp app(DrawingSettings(WIDTH, HEIGHT));
	const Ref<SceneObject> rig = Instantiate(*Load<SceneObject>("Prefabs/PlayerRig"));
	auto& hit = *FindTransform(*rig, "EffectDamage")->Find<ScreenEffectAnimator>();

	std::vector<bool> wasRed(WIDTH * HEIGHT);
	std::vector<int> reddenedAt(WIDTH * HEIGHT, -FLASH_FRAMES); // frame numbers
	int largest = 0;
	for (int frame = 0; frame < 60; frame++) {
		if (frame % 15 == 0) hit.Shoot();
		app.Step();
		const Pixels view = Graphics::Running()->Read();
		for (size_t i = 0; i < view.colors.size(); i++) {
			const Color32 c = view.colors[i];
			const bool isRed = c.r > 72 && float(c.r) > 2.6f * float(std::max(c.g, c.b));
			if (isRed && !wasRed[i]) reddenedAt[i] = frame;
			wasRed[i] = isRed;
		}
		for (int top = 0; top <= HEIGHT - PART_HEIGHT; top += PART_HEIGHT / 3)
			for (int left = 0; left <= WIDTH - PART_WIDTH; left += PART_WIDTH / 4) {
				int count = 0;
				for (int y = top; y < top + PART_HEIGHT; y++)
					for (int x = left; x < left + PART_WIDTH; x++)
						count += frame - reddenedAt[y * WIDTH + x] < FLASH_FRAMES;
				largest = std::max(largest, count);
			}
	}
	const float share = float(largest) / (PART_WIDTH * PART_HEIGHT);
	EXPECT_GT(share, 0.1f) << "a hit can't be missed";
	EXPECT_LT(share, 0.25f);
}
