#include "extras/math/ScreenBounds.h"
#include "engine/objects/SceneObject.h"
#include "engine/render/Camera.h"
#include "extras/math/CullingVolumes.h"
#include "support/TestApp.h"

#include <cmath>
#include <gtest/gtest.h>

TEST(ScreenBoundsTest, BoxesAndFrustumCorners) {
	TestApp app;
	Camera& camera = SceneObject::New("camera")->Add<Camera>();
	camera.aspect = 1;
	camera.fieldOfView = 90;
	const Ref<SceneObject> object = SceneObject::New("object");
	object->SetPosition({0, 0, 10});
	Rect rect;
	EXPECT_TRUE(Stuff::CalcOnScreenBox(camera, *object, {{}, {1, 1, 0}}, rect));
	EXPECT_NEAR(rect.x, 0.45f, 1e-4f);
	EXPECT_NEAR(rect.w, 0.1f, 1e-4f);
	object->SetPosition({0, 0, -10});
	EXPECT_FALSE(Stuff::CalcOnScreenBox(camera, *object, {{}, {1, 1, 0}}, rect));

	std::array<Vec3, 4> nearCorners, farCorners;
	ZELSpace::CalcFrustumCorners(camera, nearCorners, farCorners);
	EXPECT_LT(Distance(farCorners[2], {1000, 1000, 1000}), 1);
}
