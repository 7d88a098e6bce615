// Effects that the game's frame has to drive.
#include "engine/render/Renderer.h"
#include "game/player/Player.h"
#include "support/GameWorld.h"
#include "visuals/catalog/MeshPool.h"
#include "visuals/effects/ParticleExplosionHandler.h"
#include "visuals/flares/FlareManager.h"
#include "visuals/lasers/VolumeLaser.h"
#include "visuals/world/ReflectionGenerator.h"

#include <gtest/gtest.h>

#include <algorithm>

TEST(RunningEffectsTest, AnExplosionEndsAfterTwoThirdsOfASecond) {
	GameWorld world;
	const auto enemy = MeshPool::GetFromAllMeshes("mineb", {}, {});
	const auto explosions = [] {
		return std::ranges::count_if(Renderer::All(), [](const Renderer* renderer) {
			return !renderer->materials.empty() && renderer->materials[0]->name == "TriangleExplosion";
		});
	};
	ParticleExplosionHandler::CreateExplosion(enemy->refExplosionGO(), Player::GetViewCamTForm()->ToWorld(), {});
	world.FlyFor(0.6f);
	EXPECT_EQ(explosions(), 1);
	world.FlyFor(0.1f);
	EXPECT_EQ(explosions(), 0);
}

TEST(RunningEffectsTest, ReflectionsAreRenderedBeforeTheShipMoves) {
	GameWorld world;
	world.FlyFor(1);
	const Ref<SceneObject> view = Player::GetViewCamTForm();
	SceneObject& probe = ReflectionGenerator::CreateReflectionProbe(view).Owner();
	const Vec3 before = view->Position();
	world.Engine().Step();
	EXPECT_TRUE(Near(probe.Position(), before));
	EXPECT_FALSE(Near(view->Position(), before));
	DestroyNow(probe);
}

TEST(RunningEffectsTest, ALaserAndItsFlareFollowTheCameraInTheSameFrame) {
	GameWorld world;
	world.FlyFor(1);
	const Mat4 view = Player::GetViewCamTForm()->ToWorld();
	VolumeLaser& laser = *VolumeLaser::GetLaser(ColorSet::Red);
	laser.SetNewCoords(TransformPoint(view, {0.5f, 0, -10}), TransformPoint(view, {0.5f, 0, 80}), 1, 1);
	for (int frame = 0; frame < 10; ++frame) {
		world.Engine().Step();
		const Vec3 start = Player::GetViewCam()->ToViewport(laser.LaserRenderer().boneStart->Position());
		EXPECT_NEAR(start.z, VolumeLaser::SafeNearPlane(), 1e-3f);
		EXPECT_GE(FlareManager::LiveCount(), 13);
	}
	EXPECT_GT(Distance(Player::GetViewCamTForm()->Position(), Column(view, 3)), 0.1f);
	laser.Recycle();
	world.Engine().Step(3);
	EXPECT_EQ(FlareManager::LiveCount(), 0);
}
