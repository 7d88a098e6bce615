#include "extras/core/PlayerRootSetup.h"

#include "engine/objects/SceneObject.h"
#include "engine/render/Camera.h"
#include "support/TestApp.h"

#include <gtest/gtest.h>

TEST(PlayerRootSetupTest, GameCamerasComeBeforeGuiCameras) {
	TestApp app;
	const Ref<Camera> gui = &SceneObject::New()->Add<Camera>(), game = &SceneObject::New()->Add<Camera>();
	PlayerRootSetup::Shared() = {.gameCameras = {game}, .guiCameras = {gui}};
	EXPECT_TRUE(PlayerRootSetup::GetSizableCameras() == (std::vector{game, gui}));
}
