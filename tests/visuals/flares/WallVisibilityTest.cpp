// Flares and flashes are drawn over the whole view, but the player must still see what to steer around.
#include "engine/render/Graphics.h"
#include "game/flow/GameManager.h"
#include "game/level/objects/LevelObjectBase.h"
#include "game/player/Player.h"
#include "support/GameShootingRange.h"
#include "visuals/flares/FlareGroups.h"
#include "visuals/flares/FlareManager.h"
#include "visuals/lasers/PooledLaser.h"
#include "visuals/lasers/VolumeLaser.h"

#include <gtest/gtest.h>

#include <functional>

namespace {
AppSettings Drawing() {
	AppSettings settings = TestApp::Quiet();
	settings.draw = true;
	return settings;
}

Vec3 InView(Vec3 point) { return TransformPoint(Player::GetViewCamTForm()->ToWorld(), point); }

// How much a frame changes when the wall is taken out of it, summed over all pixels.
double Contrast(SceneObject& wall) {
	const auto draw = [&](bool withWall) {
		wall.SetActive(withWall);
		Graphics::Running()->DrawCameras();
		return Graphics::Running()->Read().colors;
	};
	const std::vector<Color32> without = draw(false), with = draw(true);
	double sum = 0;
	for (size_t i = 0; i < with.size(); ++i)
		sum += std::abs(with[i].r - without[i].r) + std::abs(with[i].g - without[i].g) +
			   std::abs(with[i].b - without[i].b);
	return sum;
}
} // namespace

TEST(WallVisibilityTest, NoFlashOrFlareHidesTheNextWall) {
	TestApp app(Drawing());
	Graphics::Running()->SetResolution({160, 90});
	GameWorld world(app);
	ShootingRange range(world);
	SceneObject& wall = range.Place({0, 0, 25}, 1, "wall_square").GetTransform();
	range.Step();
	const double plain = Contrast(wall);
	ASSERT_GT(plain, 0);
	const auto leastContrast = [&](
								   int frames, const std::function<void()>& eachFrame = [] {}) {
		double least = 1;
		for (int frame = 0; frame < frames; ++frame) {
			eachFrame();
			range.Step();
			if (frame % 3 == 0) least = std::min(least, Contrast(wall) / plain);
		}
		return least;
	};

	for (const auto flash : {GameManager::EffectType::Damage, GameManager::EffectType::Health}) {
		GameManager::CreateScreenEffect(flash, {0.5f, 0.5f});
		EXPECT_GT(leastContrast(45), 0.7) << "flash " << int(flash);
	}

	int id = 0;
	const FlareUpdateSettings charge{
		std::string(FlareGroups::GroupName_PowerUp), 0, ColorSet::Brown, InView({1, 1, 20}), 1, 0, 1, 1};
	EXPECT_GT(leastContrast(10, [&] { FlareGroups::GetIDOrUpdate(id, charge); }), 0.7) << "an enemy charges its shot";

	const PooledLaser beam = TakeLaser(ColorSet::Red);
	beam->SetNewCoords(InView({0.8f, -0.4f, -5}), InView({0.8f, -0.4f, 30}), 1, 1);
	EXPECT_GT(leastContrast(10), 0.7) << "a beam grazes the ship";

	// The one flare that dazzles, and so dims the whole scene.
	beam->SetNewCoords(InView({0, 0, -5}), InView({0, 0, 30}), 1, 1);
	EXPECT_GT(leastContrast(45), 0.5) << "a beam hits the ship head-on";
	EXPECT_GT(FlareManager::BrightnessRaw(), 0.5f) << "the beam doesn't dazzle";
}
