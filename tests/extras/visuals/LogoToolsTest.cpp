#include "extras/visuals/LogoTools.h"

#include "core/runtime/Tick.h"
#include "mesh/KeshMaterial.h"
#include "palette/TextureGenerator.h"
#include "support/GameWorld.h"

#include <gtest/gtest.h>

TEST(LogoToolsTest, LettersAreCopiedByTheirLowerCaseName) {
	GameWorld world;
	const Ref<SceneObject> alphabet = SceneObject::New("p");
	const Ref<SceneObject> letter = SceneObject::New("e", SceneObject::New("vowels", alphabet.Get()).Get());
	letter->SetLocalPosition({1, 2, 3});
	letter->SetActive(false);
	auto& tool = SceneObject::New("Tool")->Add<LogoPosition_Pellucor>();
	tool.rootBuilt = SceneObject::New("Built");

	const Ref<SceneObject> copy = tool.getLetter(*alphabet, 'E');
	ASSERT_TRUE(Alive(copy));
	EXPECT_EQ(copy->Parent(), tool.rootBuilt.Get());
	EXPECT_TRUE(Near(copy->LocalPosition(), {1, 2, 3}));
	EXPECT_TRUE(tool.getLetter(*alphabet, 'P') == nullptr) << "the root itself is no letter";

	tool.build();
	EXPECT_TRUE(tool.materials.clonedGlowMats.at(0)->GetTexture(KeshMaterial::Property_LaserTexture) ==
				TextureGenerator::GetTextureByColor4Type(ColorSet::Green, RimCurve::Wall1).texture);
}

TEST(LogoToolsTest, ABonusKeepsTumblingWhileTheGameIsPaused) {
	GameWorld world;
	const Ref<SceneObject> bonus = SceneObject::New("Bonus");
	bonus->Add<AnimRotateBonus>();
	Tick::SetPauseMode(Tick::GamePaused);
	world.FlyFor(1);
	Tick::RemPauseMode(Tick::GamePaused);
	EXPECT_NEAR(AngleBetween(Quat{}, bonus->LocalRotation()), Length(Vec3{11.3f, 22, 28.9f}), 1.5f);
}
