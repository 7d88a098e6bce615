#include "core/runtime/ExecutionOrderPre.h"
#include "support/TestApp.h"

#include <gtest/gtest.h>

static int saved;
static void Fail(bool) { throw std::runtime_error("no room"); }
static void Save(bool hasFocus) { saved += !hasFocus; }

TEST(FocusTest, AThrowingListenerDoesNotStopTheOthers) {
	saved = 0;
	TestApp app;
	app.ExpectError("no room");
	ExecutionOrderPre::Initialize();
	ExecutionOrderPre::FocusListeners().Add<&Fail>();
	ExecutionOrderPre::FocusListeners().Add<&Save>();
	App::Running().Pause(true);
	EXPECT_EQ(saved, 1);
}
