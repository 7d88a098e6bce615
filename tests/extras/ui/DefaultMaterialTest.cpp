#include "extras/ui/DefaultMaterial.h"

#include "engine/resources/Resources.h"
#include "support/TestApp.h"

#include <gtest/gtest.h>

TEST(DefaultMaterialTest, TheDefaultUIMaterialCountsAsNull) {
	TestApp app;
	EXPECT_TRUE(ExtensionsMaterials::isDefault(nullptr));
	EXPECT_TRUE(ExtensionsMaterials::isDefault(Graphic::DefaultMaterial()));
	EXPECT_FALSE(ExtensionsMaterials::isDefault(Load<Material>("Materials/UIGlow")));
}
