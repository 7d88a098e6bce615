#include "core/helpers/SceneObjects.h"
#include "engine/base/Random.h"
#include "engine/render/MeshRenderer.h"
#include "support/GameView.h"
#include "visuals/flares/FlareMesh.h"

#include <gtest/gtest.h>

#include <set>

namespace {
class FlaresTest : public testing::Test {
protected:
	FlareUpdateSettings Request(std::string_view group, Vec3 viewport = {0.6f, 0.5f, 0.2f}, float facing = 1) const {
		return {std::string(group), 0, ColorSet::Red, view.ViewCam().FromViewport(viewport), 1, 0, 1, facing};
	}
	void Push(int& id, float brightness, KillMode kill, BrightnessMode mode = BrightnessMode::EffectOnly) const {
		FlareManager::setupUpdateHelper(id, "dot", ColorSet::Red, LightningCurve::Laser1, mode, kill,
										view.ToWorld({2, 0, 10}), 1, 0, brightness, {});
	}
	static std::vector<MeshRenderer*> Shown() {
		return GetComponentsInChildrenOnly<MeshRenderer>(FlareManager::rootScreenEffectLayer(), false);
	}
	static float ShownBrightness() {
		return Shown().at(0)->materials[0]->GetFloat(KeshMaterial::Property_LightingScale);
	}
	Vec3 ShownAt() const { return view.ViewCam().ToViewport(Shown().at(0)->Owner().Position()); }

	GameView view;
};
} // namespace

TEST_F(FlaresTest, AGroupEndsInItsFirstFrameWithoutAnUpdate) {
	int id = 0;
	EXPECT_TRUE(FlareGroups::GetIDOrUpdate(id, Request("powerup")));
	EXPECT_FALSE(FlareGroups::GetIDOrUpdate(id, Request("powerup")));
	view.TickFlares();
	EXPECT_EQ(Shown().size(), 3u);
	view.TickFlares();
	EXPECT_EQ(Shown().size(), 0u);

	const int deadId = id;
	EXPECT_TRUE(FlareGroups::GetIDOrUpdate(id, Request("powerup")));
	EXPECT_GT(id, deadId);
	int foreignId = 999;
	EXPECT_FALSE(FlareGroups::GetIDOrUpdate(foreignId, Request("powerup")));
	EXPECT_EQ(FlareManager::LiveCount(), 3);
}

TEST_F(FlaresTest, RandomCallersNeverShareAGroupAndEverythingReturnsToItsPool) {
	Random::Seed(3);
	std::array<int, 12> ids{};
	for (int frame = 0; frame < 400; ++frame) {
		std::set<const FlareGroup*> updated;
		for (int& id : ids) {
			const int action = Random::Range(0, 6);
			if (action == 0) FlareGroups::ReleaseID(id, Random::Range(0, 2) == 0);
			if (action <= 1) continue;
			FlareGroups::GetIDOrUpdate(id, Request("powerup"));
			ASSERT_TRUE(updated.insert(FlareGroups::Find(id)).second);
		}
		view.TickFlares();
		ASSERT_EQ(Shown().size(), 3 * updated.size());
	}
	view.TickFlares();
	EXPECT_EQ(FlareManager::LiveCount(), 0);
	EXPECT_EQ(size_t(FlareMesh::Pool().IdleCount()), FlareManager::rootScreenEffectLayer().Children().size());
	EXPECT_EQ(FlareAnimation::Pool().IdleCount(), 3 * FlareGroup::Pool().IdleCount());
}

TEST_F(FlaresTest, BrightnessFallsWithDistanceAndFacing) {
	struct Case {
		float depth, facing, brightness;
	};
	for (const Case& c : {Case{0.2f, 1, 1}, {45, 1, 0.5f}, {91, 1, 0}, {0.2f, 0.3f, 0.3f}, {0.2f, 0, 0}}) {
		int id = 0;
		FlareGroups::GetIDOrUpdate(id, Request("powerup", {0.5f, 0.5f, c.depth}, c.facing));
		const float flicker = 0.125f * c.brightness;
		EXPECT_NEAR(FlareGroups::Find(id)->GetFlareData(0).lastBrightness, c.brightness, flicker) << c.depth;
	}
}

TEST_F(FlaresTest, FlickerAtMost60TimesASecond) {
	for (const int frameRate : {30, 60, 144, 240}) {
		std::set<float> brightnesses, scales;
		int id = 0;
		for (int frame = 0; frame < frameRate; ++frame) {
			view.Step(1, 1.0 / frameRate);
			FlareGroups::GetIDOrUpdate(id, Request("powerup"));
			view.TickFlares();
			brightnesses.insert(FlareGroups::Find(id)->GetFlareData(0).lastBrightness);
			scales.insert(FlareGroups::Find(id)->GetFlareData(0).lastScale);
		}
		FlareGroups::ReleaseID(id, true);
		for (const auto& values : {brightnesses, scales})
			EXPECT_NEAR(int(values.size()), std::min(frameRate, 60), 1) << frameRate;
	}
}

TEST_F(FlaresTest, ElementsSitOnTheLineFromTheScreenCenterThroughTheLight) {
	for (const auto& [multiplier, x] : {std::pair{0.0f, 0.5f}, {0.5f, 0.6f}, {-1.4f, 0.22f}}) {
		FlareGroupTemplate preset;
		preset.AddPreSetFlare("dot")
			.setPositionEffect(FlareAnimation::DistanceFromCenter | FlareAnimation::CenterOrient, multiplier)
			.setRandomEffect(FlareAnimation::RandomRotateRel, {7, 7});
		FlareGroup& group = *FlareGroup::GetGroup(preset);
		for (int i = 0; i < 2; ++i) group.UpdateGroupThisFrame(Request("", {0.6f, 0.5f, 20}));
		view.TickFlares();
		EXPECT_LT(Distance(ShownAt(), {x, 0.5f, 0.26f}), 1e-3f) << multiplier;
		EXPECT_NEAR(group.GetFlareData(0).lastAngle, 1 + 2 * 7 - 90, 0.1f);
		group.Recycle();
		view.TickFlares();
	}
}

TEST_F(FlaresTest, OnlyAHeadOnBeamDazzlesAndBurnsTheScreen) {
	int id = 0;
	const auto frame = [&](float facing) {
		FlareGroups::GetIDOrUpdate(id, Request("nearcliplaser", {0.5f, 0.5f, 1}, facing));
		view.TickFlares();
	};
	frame(0.999f);
	EXPECT_EQ(FlareManager::BrightnessMultiplier(), 1);
	frame(1);
	EXPECT_NEAR(FlareManager::BrightnessMultiplier(), 1 - 0.7f / 2, 0.05f);
	frame(1);
	EXPECT_EQ(FlareManager::LiveCount(), 13 + 1);
	for (int i = 0; i < 2; ++i) view.TickFlares();
	EXPECT_EQ(FlareManager::LiveCount(), 0);
	EXPECT_EQ(FlareManager::BrightnessMultiplier(), 1);
}

TEST_F(FlaresTest, TheNewestHdrFlareDecidesTheFlarePower) {
	int older = 0, newer = 0;
	Push(older, 3, KillMode::Immediate, BrightnessMode::HDRFlare);
	Push(newer, 1, KillMode::Immediate, BrightnessMode::HDRFlare);
	view.TickFlares();
	EXPECT_EQ(FlareManager::BrightnessMultiplier(), 0.5f);
	Push(older, 3, KillMode::Immediate, BrightnessMode::HDRFlare);
	view.TickFlares();
	EXPECT_EQ(FlareManager::BrightnessMultiplier(), 0);
}

TEST_F(FlaresTest, FadingFlaresUseGameTimeAndKeepTheirWorldOrViewPosition) {
	for (const KillMode mode : {KillMode::KeepViewPos, KillMode::KeepWorldPos}) {
		int id = 0;
		for (const auto& [seconds, brightness] : {std::pair{0.1f, 0.4f}, {0, 0.4f}, {0.1f, 0.5f}}) {
			Push(id, 0.5f, mode);
			view.TickFlares(seconds);
			EXPECT_FLOAT_EQ(ShownBrightness(), brightness);
		}
		const Vec3 before = ShownAt();
		FlareManager::ReleaseID(id, false);
		Player::instance()->Owner().SetPosition(view.ToWorld({1, 0, 0}));
		view.TickFlares(0.1f);
		EXPECT_NEAR(ShownBrightness(), 0.1f, 1e-5f);
		EXPECT_EQ(Distance(ShownAt(), before) > 0.01f, mode == KillMode::KeepWorldPos);
		view.TickFlares(0.1f);
		EXPECT_EQ(FlareManager::LiveCount(), 0);
	}
}

TEST_F(FlaresTest, AFlareThatIsDarkForAMomentComesBack) {
	int id = 0;
	Push(id, 0.002f, KillMode::Immediate);
	view.TickFlares();
	EXPECT_TRUE(Shown().empty());
	Push(id, 0.5f, KillMode::Immediate);
	view.TickFlares();
	EXPECT_EQ(ShownBrightness(), 0.5f);
}
