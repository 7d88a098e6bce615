#include "visuals/effects/ScreenEffects.h"

#include "core/helpers/SceneObjects.h"
#include "engine/render/MeshFilter.h"
#include "engine/render/MeshRenderer.h"
#include "game/player/Player.h"
#include "support/GameWorld.h"
#include "visuals/effects/ScreenEffectAnimator.h"

#include <gtest/gtest.h>

namespace {
template<class Effect> Effect& NewEffect() {
	return SceneObject::New("Effect", Player::GetViewCamTForm())->Add<Effect>();
}
bool IsInView(const Component& effect) { return effect.Owner().LocalPosition().z > 0; }
float ShaderValue(const Component& effect, std::string_view name) {
	return effect.Owner().Find<MeshRenderer>()->materials[0]->GetFloat(Property(name));
}
int VertexCount(ScreenEffect_Base& effect) {
	effect.hide();
	return effect.Owner().Find<MeshFilter>()->mesh->VertexCount();
}
} // namespace

TEST(ScreenEffectsTest, MeshesAreBuiltOnFirstUse) {
	GameWorld world;
	EXPECT_EQ(VertexCount(NewEffect<ScreenEffect_Wave>()), 296 * 6);
	EXPECT_EQ(VertexCount(NewEffect<ScreenEffect_Streaks>()), 10 * 9);
}

TEST(ScreenEffectsTest, AnEffectWithoutBrightnessIsHidden) {
	GameWorld world;
	auto& wave = NewEffect<ScreenEffect_Wave>();
	wave.UpdateValues(0.5f, -1, 1);
	EXPECT_TRUE(IsInView(wave));
	EXPECT_EQ(ShaderValue(wave, "_Thickness"), 0);
	wave.UpdateValues(0.5f, 0.1f, 0);
	EXPECT_FALSE(IsInView(wave));
	EXPECT_EQ(ShaderValue(wave, "_Thickness"), 0.1f);
}

TEST(ScreenEffectsTest, EveryFlashShowsAtItsCenterRestartsAndEndsByItself) {
	GameWorld world;
	const auto flashes = Player::GetViewCamTForm()->AllBelow<ScreenEffectAnimator>();
	ASSERT_EQ(flashes.size(), 6u);
	for (ScreenEffectAnimator* flash : flashes) {
		SCOPED_TRACE(flash->Owner().name);
		flash->Shoot();
		world.Engine().Step();
		const float firstRadius = ShaderValue(*flash, "_Radius");
		world.Engine().Step(8);
		flash->centerLocation = {0.2f, -0.1f};
		flash->Shoot();
		world.Engine().Step();
		EXPECT_EQ(ShaderValue(*flash, "_Radius"), firstRadius);
		EXPECT_LT(Distance(Player::GetViewCam()->ToViewport(flash->Owner().Position()), {0.6f, 0.45f, 0.26f}), 2e-3f);
		world.FlyFor(1);
		EXPECT_FALSE(flash->IsPlaying());
		EXPECT_FALSE(IsInView(*flash));
	}
}
