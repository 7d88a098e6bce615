#include "extras/mesh/ClearScreenOnOrientationEvent.h"

#include "core/runtime/ExecutionOrderPre.h"
#include "engine/objects/SceneObject.h"
#include "support/TestApp.h"

#include <gtest/gtest.h>

TEST(ClearScreenOnOrientationEventTest, ClearsToBlackForAFewFramesAfterFocusLoss) {
	TestApp app;
	Camera& camera = SceneObject::New()->Add<Camera>();
	auto& event = camera.Owner().Add<ClearScreenOnOrientationEvent>();
	event.returnToClearType = Camera::Clear::Nothing;
	app.Step(15);
	EXPECT_EQ(camera.clear, Camera::Clear::Nothing);
	ExecutionOrderPre::FocusListeners().Raise(false);
	EXPECT_EQ(camera.clear, Camera::Clear::Color);
	app.Step(11);
	EXPECT_EQ(camera.clear, Camera::Clear::Nothing);
}
