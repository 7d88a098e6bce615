#include "extras/hud/HUDAligners.h"

#include "game/player/Player.h"
#include "support/GameWorld.h"

#include <gtest/gtest.h>

TEST(HUDAlignersTest, ObjectsAppearAtTheRectanglesLowerLeftCorner) {
	GameWorld world;
	const Ref<RectTransform> rect = RectTransform::New("aligner", &world.Element("Pages"));
	rect->SetAnchors({0.25f, 0.75f}, {0.5f, 1});
	auto& aligner = rect->Add<EngUI_HUD_Aligner>();
	aligner.rootToAlignToMyCenter = SceneObject::New("moved", Player::GetViewCamTForm());
	const Ref<SceneObject> follower = SceneObject::New("follower", Player::GetViewCamTForm());
	follower->Add<EngUI_3D_To_UI_Aligner>().hudPosition = &aligner;
	world.Engine().Step(2);

	for (const Ref<SceneObject>& object : {aligner.rootToAlignToMyCenter, follower}) {
		EXPECT_LT(Length(Player::GetViewCam()->ToViewport(object->Position()) - Vec3{0.25f, 0.75f, 2.15f}), 1e-3f);
		DestroyNow(*object);
	}
	DestroyNow(*rect);
}
