#include "extras/mesh/ScaleToViewport.h"

#include "engine/objects/SceneObject.h"
#include "support/TestApp.h"

#include <gtest/gtest.h>

TEST(ScaleToViewportTest, TheQuadFollowsTheViewOfItsParentsCamera) {
	TestApp app;
	Camera& camera = SceneObject::New("Camera")->Add<Camera>();
	camera.orthographic = true;
	camera.aspect = 2;
	const Ref<SceneObject> quad = SceneObject::New("Quad", &camera.Owner());
	quad->SetLocalPosition({3, 3, 10});
	ScaleToViewport& fitter = quad->Add<ScaleToViewport>();
	fitter.bottomLeftCorner = true;
	app.Step(2);
	EXPECT_TRUE(Near(quad->LocalScale(), {20, 10, 1}));
	EXPECT_TRUE(Near(quad->LocalPosition(), {-10, -5, 10}));

	camera.orthographic = false;
	fitter.bottomLeftCorner = false;
	app.Step();
	EXPECT_NEAR(quad->LocalScale().y, 11.547f, 1e-3);
	EXPECT_TRUE(Near(quad->LocalPosition(), {0, 0, 10}));
}
