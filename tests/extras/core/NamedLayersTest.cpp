#include "extras/core/NamedLayers.h"

#include "engine/objects/SceneObject.h"
#include "support/TestApp.h"

#include <gtest/gtest.h>

TEST(NamedLayersTest, OnlyObjectsOffTheUILayersAreMoved) {
	EXPECT_EQ(HelperFuncs::LayerMask4Name("no such layer"), 1u << 31);

	TestApp app;
	const Ref<SceneObject> object = SceneObject::New();
	object->layer = 12; // the menus of the third viewport
	HelperFuncs::FixUILayerMask(*object);
	EXPECT_EQ(object->layer, 12);
	object->layer = 9;
	HelperFuncs::FixUILayerMask(*object);
	EXPECT_EQ(object->layer, 5);
}
