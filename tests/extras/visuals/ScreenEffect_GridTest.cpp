#include "extras/visuals/ScreenEffect_Grid.h"

#include "engine/render/MeshFilter.h"
#include "game/player/Player.h"
#include "support/GameWorld.h"

#include <gtest/gtest.h>

TEST(ScreenEffect_GridTest, HasOneLinePerColumnAndRowAndIgnoresValues) {
	GameWorld world;
	const Ref<SceneObject> effect = SceneObject::New("Effect", Player::GetViewCamTForm());
	auto& grid = effect->Add<ScreenEffect_Grid>();
	grid.hide();
	EXPECT_EQ(effect->Find<MeshFilter>()->mesh->VertexCount(), 40 * 6);
	grid.UpdateValues(1, 1, 1);
	EXPECT_LT(effect->LocalPosition().z, 0) << "still hidden";
}
