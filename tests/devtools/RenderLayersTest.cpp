/*
 * Checks the order in which the render handler runs its cameras, which of them clears, and which
 * renderers a camera's mask lets through. The fixture owns a drawing engine and one handler, and
 * its helpers add cameras and quads to them. Results are read from log lines, from the color in
 * the middle of the frame or from a renderer that counts its draw calls. Several tests disable a
 * camera from within its own callbacks, while the handler is still at work on it.
 */
#include "devtools/RenderLayers.h"
#include "DrawingApp.h"
#include "engine/resources/Resources.h"

#include <gmock/gmock.h>

namespace {
constexpr Color32 CLEAR_RED{255, 0, 0, 255}, MESH_WHITE{255, 255, 255, 255};

class CountingRenderer : public KeshMeshRenderer {
public:
	static const Class& StaticClass() {
		static const Class type = DescribeClass<CountingRenderer>("CountingRenderer");
		return type;
	}
	using Super = KeshMeshRenderer;
	// Counting replaces the drawing, so a test can tell a quad drawn twice from one drawn once,
	// which look the same on screen.
	void onRenderNow() override { draws++; }
	int draws = 0;
};

void Retire(KeshCamera& camera) { camera.SetEnabled(false); }

struct RenderLayersTest : testing::Test {
	DrawingApp app;
	// Members are initialized in the order they are declared, so the engine is already there when
	// the handler's object is made.
	KeshRenderHandler& handler = SceneObject::New("Handler")->Add<KeshRenderHandler>();

	static KeshCamera& AddCamera(const char* name, float depth, uint32_t mask) {
		Camera& camera = SceneObject::New(name)->Add<Camera>();
		// Depth and mask are set before the KeshCamera is added, so it finds them in place from
		// the start.
		camera.depth = depth;
		camera.cullingMask = mask;
		return camera.Owner().Add<KeshCamera>();
	}
	static CountingRenderer& AddQuad(int layer) {
		const Ref<SceneObject> object = SceneObject::New("Quad");
		object->layer = layer;
		// The cameras stay unrotated at the origin, so this puts the quad in front of them.
		object->SetPosition({0, 0, 3});
		CountingRenderer& renderer = object->Add<CountingRenderer>();
		renderer.useMesh = Load<Mesh>("DevTools/Meshes/Quad");
		renderer.nmMaterial = New<Material>();
		return renderer;
	}
};
} // namespace

TEST_F(RenderLayersTest, CamerasRenderByDepthAndTheNewestOfEqualsClears) {
	const KeshCamera& older = AddCamera("older", 1, 1);
	AddCamera("deepest", 2, 1);
	KeshCamera& newer = AddCamera("newer", 1, 1);
	// No frame has run yet: adding a camera of equal depth is enough to take the clearing from the
	// older one.
	EXPECT_EQ(newer.cam->clear, Camera::Clear::Color);
	EXPECT_EQ(older.cam->clear, Camera::Clear::Nothing);

	newer.listenPostRender.Add<&Retire>(); // which must not take the next camera with it
	std::vector<std::string> lines;
	const Log::Listener before = Log::Listen([&](Log::Level, const std::string& line) { lines.push_back(line); });
	app.Step();
	Log::Listen(before);
	// The newer of the two cameras at depth 1 comes first and the one at depth 2 last. "older"
	// must appear even though "newer" disables itself during this very frame.
	EXPECT_THAT(lines, testing::ElementsAre("OnLateUpdate: newer [newer]", "OnLateUpdate: older [older]",
											"OnLateUpdate: deepest [deepest]"));

	// The next camera keeps its settings, and the handler clears for it.
	handler.currentClearColor = {0, 0, 1, 1};
	app.Step();
	EXPECT_EQ(older.cam->clear, Camera::Clear::Nothing);
	EXPECT_EQ(app.At(0.5f, 0.5f), (Color32{0, 0, 255, 255}));
}

TEST_F(RenderLayersTest, TheOnlyCameraMayDisableItselfBeforeItIsCleared) {
	KeshCamera& camera = AddCamera("camera", 0, 1);
	camera.listenPreRender.Add<&Retire>();
	for (const bool enabled : {false, true}) camera.SetEnabled(enabled); // now the handler's own listener comes last
	app.Step();
	EXPECT_FALSE(camera.IsRunning());
}

TEST_F(RenderLayersTest, AGroupIsDrawnByMasksWithItsBitButNotByTheFullMask) {
	const KeshCamera& camera = AddCamera("camera", 0, 0);
	AddQuad(31);
	// Layer 31 belongs to bit 31. The first and third masks contain it and show the quad, the
	// second lacks it, and the fourth contains it but is the full mask, so only the clear color is
	// left.
	const std::pair<uint32_t, Color32> cases[] = {
		{1u << 31, MESH_WHITE}, {1, CLEAR_RED}, {~1u, MESH_WHITE}, {~0u, CLEAR_RED}};
	for (const auto& [mask, color] : cases) {
		camera.cam->cullingMask = mask;
		app.Step();
		EXPECT_EQ(app.At(0.5f, 0.5f), color) << mask;
	}
}

TEST_F(RenderLayersTest, ARendererIsListedOnceAndLeavesItsGroupAfterALayerChange) {
	// Mask 3 covers layers 0 and 1, so the quad would be counted again if it were left behind in
	// either group.
	AddCamera("camera", 0, 3);
	CountingRenderer& quad = AddQuad(0);
	// The quad is already listed through its own enabling. A second entry would give two draws in
	// the frame.
	KeshRenderHandler::Enable(0, quad);
	app.Step();
	EXPECT_EQ(quad.draws, 1);

	quad.Owner().layer = 1;
	// The layer changes first, so the quad has to be taken out of the group it was listed in, not
	// the one its layer now names.
	quad.SetEnabled(false);
	app.Step();
	EXPECT_EQ(quad.draws, 1);
}
