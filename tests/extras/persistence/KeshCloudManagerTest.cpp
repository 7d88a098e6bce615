#include "extras/persistence/KeshCloudManager.h"

#include "engine/base/PerApp.h"

#include <gtest/gtest.h>

TEST(KeshCloudManagerTest, IsBusyUntilAResultComes) {
	EXPECT_TRUE(KeshCloudManager::SaveBytes(0, {}));
	EXPECT_FALSE(KeshCloudManager::LoadBytes(0));
	KeshCloudManager::onDataSaved(true);
	EXPECT_TRUE(KeshCloudManager::LoadBytes(0));
	DropPerApp();
}
