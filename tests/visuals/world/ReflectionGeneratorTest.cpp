#include "visuals/world/ReflectionGenerator.h"
#include "engine/render/Graphics.h"
#include "engine/render/MeshRenderer.h"
#include "engine/resources/Resources.h"
#include "support/TestApp.h"

#include <gtest/gtest.h>

TEST(ReflectionGeneratorTest, AnEnabledProbeRendersWhatIsBehindItsFollowPoint) {
	AppSettings settings = TestApp::Quiet();
	settings.draw = true;
	settings.width = settings.height = 16;
	TestApp app(settings);
	const Ref<SceneObject> ship = SceneObject::New("ship"), box = Instantiate(*Load<SceneObject>("DevTools/Solid"));
	ship->SetPosition({10, 0, 0});
	ship->SetRotation(Euler({0, 90, 0}));
	ReflectionGenerator& probe = ReflectionGenerator::CreateReflectionProbe(ship);
	const auto seesTheBoxAt = [&](Vec3 position) {
		box->SetPosition(position);
		ReflectionGenerator::updateReflections();
		return Graphics::Running()->Read(*probe.GetTexture2D()).colors.at(16 * 32 + 16).b > 0;
	};
	EXPECT_TRUE(seesTheBoxAt({7, 0, 0}));
	EXPECT_FALSE(seesTheBoxAt({13, 0, 0}));
	probe.SetEnabled(false);
	EXPECT_FALSE(seesTheBoxAt({7, 0, 0}));
}

TEST(ReflectionGeneratorTest, TargetsAreReplacedOnlyWhenTheResolutionChanges) {
	TestApp app;
	const Ref<SceneObject> ship = SceneObject::New("ship");
	ReflectionGenerator& probe = SceneObject::New()->Add<ReflectionGenerator>();
	probe.followPoint = ship;
	ReflectionGenerator::updateReflections(); // skipped: it isn't set up
	EXPECT_EQ(probe.GetCubemap(), nullptr);

	probe.Setup(32, 1, 50, ship);
	const Ref<CubeMap> cube = probe.GetCubemap();
	const Ref<RenderTexture> texture = probe.GetTexture2D();
	probe.Setup(32, 2, 80, ship);
	EXPECT_TRUE(probe.GetCubemap() == cube && probe.GetTexture2D() == texture);
	EXPECT_EQ(probe.Owner().Find<Camera>()->farPlane, 80);

	probe.Setup(64, 2, 80, ship);
	EXPECT_FALSE(Alive(cube) || Alive(texture));
	EXPECT_EQ(probe.GetCubemap()->Width(), 64);
	EXPECT_EQ(probe.GetTexture2D()->Height(), 64);
}
