#include "engine/objects/SceneObject.h"
#include "engine/render/Camera.h"
#include "mesh/CameraClearHandler.h"
#include "support/TestApp.h"

#include <gtest/gtest.h>

static Camera& NewCamera(float depth) {
	Camera& camera = SceneObject::New()->Add<Camera>();
	camera.depth = depth;
	return camera;
}

TEST(CamerasTest, OnlyTheLowestCameraClears) {
	TestApp app;
	SceneObject::New()->Add<CameraClearHandler>();
	Camera &first = NewCamera(0), &second = NewCamera(0), &below = NewCamera(-1);
	CameraClearHandler::UpdateClearColor({0.1f, 0.2f, 0.3f, 1});
	app.Step();
	EXPECT_EQ(below.clear, Camera::Clear::Color);
	EXPECT_EQ(below.background.g, 0.2f);
	EXPECT_EQ(first.clear, Camera::Clear::Nothing);

	below.SetEnabled(false);
	app.Step();
	EXPECT_EQ(first.clear, Camera::Clear::Color) << "the first wins a tie";
	EXPECT_EQ(second.clear, Camera::Clear::Nothing);
	DestroyNow(first.Owner());
	app.Step();
	EXPECT_EQ(second.clear, Camera::Clear::Color);
}
