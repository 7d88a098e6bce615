#include "extras/core/NativeTimer.h"
#include "extras/core/PlatformVersions.h"

#include <gtest/gtest.h>

TEST(PlatformTest, TheDesktopHasNoNativeClockOrSdk) {
	EXPECT_EQ(NativeTimer::getAndroidClock(), 0);
	EXPECT_EQ(DeviceInfo::getAndroidSDKVersion(), 0);
}
