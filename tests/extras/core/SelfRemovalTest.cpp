#include "extras/core/SelfRemoval.h"

#include "engine/objects/SceneObject.h"
#include "support/TestApp.h"

#include <gtest/gtest.h>

TEST(SelfRemovalTest, AnObjectMayGoBeforeItsFramesAreOver) {
	TestApp app;
	const Ref<SceneObject> source = SceneObject::NewAsleep();
	source->Add<DestroyAfterFrames>().SetEnabled(false);
	const Ref<SceneObject> early = Instantiate(*source), onTime = Instantiate(*source);
	const Ref<Component> counting = early->Components()[0]; // kept in memory, so that a late call fails without a crash
	DestroyNow(*early);
	app.Step();
	EXPECT_FALSE(onTime->IsDestroyed());
	app.Step();
	EXPECT_TRUE(onTime->IsDestroyed());
}
