#include "engine/render/Camera.h"
#include "engine/objects/SceneObject.h"
#include "engine/platform/Screen.h"
#include "support/ExpectNear.h"

#include <gtest/gtest.h>

#include <cmath>

namespace {
struct CameraTest : testing::Test {
	Ref<SceneObject> object = SceneObject::New("eye");
	Camera& camera = object->Add<Camera>();

	CameraTest() { Screen::SetSize(1600, 900); }
	~CameraTest() override { DestroyNow(*object); }
};
} // namespace

TEST_F(CameraTest, APointAheadProjectsToTheCenter) {
	object->SetPosition({10, 0, 5});
	object->SetRotation(Euler({0, 90, 0})); // looks along +x
	camera.fieldOfView = 90;
	ExpectNear({0.5f, 0.5f, 20}, camera.ToViewport({30, 0, 5}));
	ExpectNear({0.5f, 1, 20}, camera.ToViewport({30, 20, 5}));
	EXPECT_GT(camera.ToViewport({30, 0, 0}).x, 0.5f); // its right is -z
	EXPECT_FLOAT_EQ(camera.ToViewport({0, 0, 5}).z, -10);
	ExpectNear({800, 900, 20}, camera.ToScreen({30, 20, 5}), 0.01f);
}

TEST_F(CameraTest, FromViewportInvertsToViewport) {
	object->SetPosition({-3, 700, 12});
	object->SetRotation(Euler({20, 130, 7}));
	camera.fieldOfView = 65;
	for (bool flat : {false, true}) {
		camera.orthographic = flat;
		for (Vec3 at : {Vec3{0.5f, 0.5f, 1}, Vec3{-2, 3, 0.1f}, Vec3{1.5f, 0, 5000}, Vec3{0.2f, 0.9f, -4}})
			ExpectNear(at, camera.ToViewport(camera.FromViewport(at)), 2e-3f * std::max(1.0f, std::abs(at.z)));
		const Vec3 pixel{12, 850, 3};
		ExpectNear(pixel, camera.ToScreen(camera.FromScreen(pixel)), 0.2f);
	}
	const Vec3 atTheEye = camera.ToViewport(object->Position());
	EXPECT_TRUE(std::isfinite(atTheEye.x) && std::isfinite(atTheEye.y));
}

// The GPU's matrix must agree with the camera's own conversions.
TEST_F(CameraTest, TheViewMatrixAgreesWithToViewport) {
	object->SetPosition({5, 6, 7});
	object->SetRotation(Euler({10, 40, 3}));
	const Vec3 world{9, 8, 14};
	for (bool flat : {false, true}) {
		camera.orthographic = flat;
		const Vec3 relative = world - object->Position();
		const Vec4 clip = camera.ViewProjection() * Vec4{relative.x, relative.y, relative.z, 1};
		const Vec3 said = camera.ToViewport(world);
		ExpectNear({2 * said.x - 1, 2 * said.y - 1, 0}, {clip.x / clip.w, clip.y / clip.w, 0});
		EXPECT_GT(clip.z / clip.w, -1);
		EXPECT_LT(clip.z / clip.w, 1);
	}
}
