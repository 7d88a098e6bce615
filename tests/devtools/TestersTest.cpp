/*
 * Exercises small developer tools one by one: flare and motion testers, a spiral, a normal
 * flattener, a scanline quad, the status screen and the registry of bit setups. Each test starts
 * its own engine, opens a developer scene or adds the tool to a bare object, steps some frames and
 * compares the result with values worked out by hand. Hooks and log listeners that a test replaces
 * are put back before it ends, because they reach beyond the objects it made.
 */
#include "core/runtime/GameHooks.h"
#include "core/runtime/Tick.h"
#include "devtools/BitSetupRegistry.h"
#include "devtools/FlareTesters.h"
#include "devtools/MotionTesters.h"
#include "devtools/NormalFlattener.h"
#include "devtools/ScanlineQuad.h"
#include "devtools/SpiralTester.h"
#include "engine/canvas/Text.h"
#include "engine/render/MeshRenderer.h"
#include "engine/resources/Scenes.h"
#include "game/tunnel/WorldCreator.h"
#include "persistence/services/GamesService.h"
#include "support/GameDevScenes.h"
#include "visuals/flares/FlareGroups.h"
#include "visuals/lasers/VolumeLaser.h"

#include <gmock/gmock.h>

#include <future>

TEST(FlareTestersTest, AReenabledTesterStartsANewGroupAndADestroyedBeamIsFreed) {
	TestApp app;
	DevScenes::Open(app, "Flares");
	debugFlareTester& tester = *Scenes::FindFirst<debugFlareTester>();
	// Kept as a number, because enabling the tester again gives it a new ID.
	const int first = tester.FlareGroupClip_ID;
	app.Step(5);
	EXPECT_TRUE(FlareGroups::Find(first));
	tester.SetEnabled(false);
	tester.SetEnabled(true);
	app.Step(2);
	EXPECT_FALSE(FlareGroups::Find(first));
	EXPECT_TRUE(FlareGroups::Find(tester.FlareGroupClip_ID));

	EXPECT_EQ(VolumeLaser::ActiveCount(), 1);
	DestroyNow(tester.Owner());
	EXPECT_EQ(VolumeLaser::ActiveCount(), 0);
}

TEST(FlareTestersTest, FrustumBoundsHoldBothClipPlanes) {
	TestApp app;
	Camera& camera = SceneObject::New()->Add<Camera>();
	camera.Owner().SetRotation(Euler({0, 90, 0}));
	camera.fieldOfView = 90;
	camera.aspect = 2;
	camera.nearPlane = 1;
	camera.farPlane = 10;
	const Bounds bounds = debugFlareTester::CalcFrustumBounds(camera);
	// At a distance of 10, a 90 degree view is 10 high to either side and, with an aspect of 2, 20
	// wide. The camera looks along +x, so depth runs from 1 to 10 on x and the width lies on z.
	EXPECT_LT(Distance(bounds.Min(), {1, -10, -20}), 1e-3f);
	EXPECT_LT(Distance(bounds.Max(), {10, 10, 20}), 1e-3f);
	EXPECT_NEAR(debugFlareTester::sizeAtDistance(90, 10).x, 20, 1e-3f);
}

TEST(MotionTestersTest, OnlyTheGameTimeRotatorStopsInAPause) {
	TestApp app;
	const Ref<SceneObject> real = SceneObject::New(), game = SceneObject::New();
	real->Add<debug_SimpleRotator>().angles = game->Add<debugGamePauseRotator>().angles = {0, 3, 0};
	const GameHooks hooks = GameHooks::Get();
	GameHooks inGame = hooks;
	inGame.isGameInitialized = [] { return true; };
	GameHooks::Installer{inGame};
	// The first 60 frames must count as running, whatever pause state was there before.
	Tick::RemPauseMode(Tick::GamePaused);
	app.Step(60);
	Tick::SetPauseMode(Tick::GamePaused);
	app.Step(60);
	GameHooks::Installer{hooks};
	// Both turn half a degree a frame. The first turns for all 120 frames and reaches 60 degrees,
	// the second only for the 60 before the pause and reaches 30.
	EXPECT_NEAR(ToEuler(real->Rotation()).y, 60, 0.1f);
	EXPECT_NEAR(ToEuler(game->Rotation()).y, 30, 0.1f);
}

TEST(MotionTestersTest, SwaysSwingAroundWhereTheyStarted) {
	TestApp app;
	const Ref<SceneObject> sway = SceneObject::New(), slide = SceneObject::New();
	sway->SetLocalRotation(Euler({0, 100, 0}));
	sway->Add<CameraSway>();
	slide->SetLocalPosition({100, 5, 0});
	slide->Add<debug_ButtonBackgroundScroller>();
	// The box collects three unrelated values: the sway's angle on x and the slide's position on y
	// and z. It begins at their starting values, so the limits below mean swings of 50 degrees and
	// 28 units to both sides, with the height unchanged at 5.
	Bounds range{{100, 100, 5}, {}};
	for (int frame = 0; frame < 700; frame++) {
		app.Step();
		range.Include({ToEuler(sway->Rotation()).y, slide->Position().x, slide->Position().y});
	}
	EXPECT_LT(Distance(range.Min(), {50, 72, 5}), 0.1f);
	EXPECT_LT(Distance(range.Max(), {150, 128, 5}), 0.1f);
}

TEST(MotionTestersTest, PingPongStartsAtTheEndOfItsRanges) {
	TestApp app;
	auto& pingPong = SceneObject::New()->Add<debug_ViewportPingPong>();
	pingPong.refCamera = &SceneObject::New()->Add<Camera>();
	pingPong.refCamera->farPlane = 99.7f;
	// A frame in which no time passes shows the starting position itself.
	app.Step(1, 0);
	EXPECT_LT(Distance(pingPong.refCamera->ToViewport(pingPong.Owner().Position()), {1.5f, 1.5f, 50}), 1e-3f);
}

TEST(SpiralTesterTest, StartsTiltedOnTheUnitSphereAndAcceptsNoSamples) {
	const std::vector<Vec3> points = debugSpiral::Points(360);
	ASSERT_EQ(points.size(), 360u);
	// The first point is a unit vector tilted by five degrees: sin 5 = 0.0872 and cos 5 = 0.9962.
	// The length expected of point 22 is cos(1) = 0.5403, with the 1 in radians.
	EXPECT_LT(Distance(points[0], {0, -0.0872f, 0.9962f}), 1e-3f);
	EXPECT_NEAR(Length(points[22]), 0.5403f, 1e-3f);

	TestApp app;
	Scenes::Load("Dev/Spiral", false);
	// This carries out the load at once, so the sample count is already zero when the first frame
	// runs.
	Scenes::RunRequests();
	Scenes::FindFirst<debugSpiral>()->samples = 0;
	app.Step(2);
}

TEST(NormalFlattenerTest, BlendsEachCornersNormalTowardsTheUnnormalizedFaceNormal) {
	TestApp app;
	// The expected message has to be announced before makeMesh() logs it. The last check makes
	// sure that it came exactly once.
	app.ExpectError("OBSOLETE triangles SET, use SetTriangle without bounds !");
	auto& tool = SceneObject::New()->Add<debug_normalFlatteniceTest>();
	tool.smoothMesh = New<Mesh>();
	tool.smoothMesh->SetPositions(std::vector<Vec3>{{0, 0, 0}, {0, 2, 0}, {2, 2, 0}, {2, 0, 0}});
	tool.smoothMesh->SetNormals(std::vector<Vec3>(4, Vec3::Up));
	tool.smoothMesh->SetTriangles(std::vector{0, 1, 2, 0, 2, 3});
	tool.makeMesh();
	const Mesh& mesh = *tool.Owner().Find<MeshFilter>()->mesh;
	// The two triangles share two corners in the source. The result has three vertices of its own
	// for each triangle.
	ASSERT_EQ(mesh.VertexCount(), 6);
	// A fifth of the upward normal is blended with four fifths of the face normal. The latter
	// points to -z with a length of sin 45 = 0.70711, as the cross product of two unit edges that
	// meet at 45 degrees has.
	for (const Vec3 normal : mesh.Normals()) EXPECT_LT(Distance(normal, {0, 0.2f, -0.8f * 0.70711f}), 1e-4f);
	EXPECT_EQ(app.Errors().size(), 1u);
}

TEST(ScanlineQuadTest, FillsPerspectiveAndOrthographicViews) {
	TestApp app;
	DevScenes::Open(app, "Scanlines");
	debug_SetScanlines& quad = *Scenes::FindFirst<debug_SetScanlines>();
	for (const bool variant : {false, true}) {
		quad.cam->orthographic = quad.bottomLeftCorner = variant;
		app.Step();
		// The quad's origin is its center in the first pass, so its corner is at one half, and its
		// bottom left corner in the second. Either way that corner must meet the view's top right,
		// one unit from the camera.
		const Vec3 topRight = variant ? Vec3{1, 1, 0} : Vec3{0.5f, 0.5f, 0};
		EXPECT_LT(Distance(quad.cam->ToViewport(TransformPoint(quad.Owner().ToWorld(), topRight)), {1, 1, 1}), 1e-4f);
	}
	EXPECT_EQ(quad.Owner().Find<MeshRenderer>()->materials[0]->GetVector(Property("_ScreenInfo")).y, 1079);
}

TEST(StatusToolsTest, TheLabelFollowsTheSignedInUser) {
	TestApp app;
	DevScenes::Open(app, "Status");
	const Text& label = *DevScenes::Find("User").Find<Text>();
	EXPECT_EQ(label.GetText(), "You");
	GamesService::Current().SignOut();
	app.Step();
	EXPECT_EQ(label.GetText(), "");
}

TEST(StatusToolsTest, TheParallelTestLosesNoIncrement) {
	TestApp app;
	DevScenes::Open(app, "Status");
	std::promise<std::string> finished;
	// The listener is in place before the button is tapped, so a quick finish isn't missed. The
	// promise keeps the line until the future is fetched.
	const Log::Listener before = Log::Listen([&](Log::Level, const std::string& line) {
		if (line.starts_with("finished")) finished.set_value(line);
	});
	DevScenes::Tap(app, "Parallel");
	auto result = finished.get_future();
	const std::future_status status = result.wait_for(std::chrono::minutes(2));
	// The listener refers to the local promise, so it must be gone before the assertion below can
	// leave the test.
	Log::Listen(before);
	ASSERT_EQ(status, std::future_status::ready);
	EXPECT_EQ(result.get(), "finished: 40000100");
}

TEST(BitSetupRegistryTest, OpensWithTheWorldAndKeepsTheFirstOfAName) {
	TestApp app;
	const auto newSetup = [] { return BitSetup::NewBitSetup(nullptr, BitType::Straight, nullptr, {}); };
	BitSetupsDebugging::add("early", newSetup());
	EXPECT_EQ(BitSetupsDebugging::getSetup("early"), nullptr);

	WorldCreator::CreateWorld();
	// Creating the world doesn't bring back what was added before it: early setups are dropped,
	// not queued.
	EXPECT_EQ(BitSetupsDebugging::getSetup("early"), nullptr);
	const CountedRef<BitSetup> first = newSetup();
	BitSetupsDebugging::add("bend", first);
	BitSetupsDebugging::add("bend", newSetup());
	EXPECT_EQ(BitSetupsDebugging::getSetup("bend"), first.get());
}
