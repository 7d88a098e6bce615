#include "engine/canvas/Canvas.h"

#include "engine/canvas/CanvasItems.h"
#include "engine/canvas/EventSystem.h"
#include "engine/canvas/Image.h"
#include "engine/canvas/Text.h"
#include "engine/objects/Describe.h"
#include "engine/render/Camera.h"
#include "engine/render/Mesh.h"
#include "engine/render/MeshRenderer.h"
#include "support/TestApp.h"

#include <gmock/gmock.h>

using testing::ElementsAre;

namespace {
struct CanvasTest : testing::Test {
	TestApp app;
	Camera& camera = SceneObject::New("camera")->Add<Camera>();
	Ref<RectTransform> screen = RectTransform::New("canvas");

	CanvasTest() {
		camera.orthographic = true;
		camera.aspect = 16 / 9.0f;
		Canvas& canvas = screen->Add<Canvas>();
		canvas.camera = &camera;
		screen->Add<Raycaster>();
	}
	template<class T = Image> T& Add(const char* name, SceneObject* parent, Vec2 at = {}, Vec2 size = {100, 100}) {
		const Ref<RectTransform> rect = RectTransform::New(name, parent);
		rect->SetAnchors({0.5f, 0.5f}, {0.5f, 0.5f});
		rect->SetSizeDelta(size);
		rect->SetAnchoredPosition(at);
		return rect->Add<T>();
	}
	std::vector<std::string> Touched(Vec2 screenPoint) {
		std::vector<Ref<Graphic>> hits;
		Canvas::Raycast(screenPoint, hits);
		std::vector<std::string> names;
		for (const Ref<Graphic>& hit : hits) names.push_back(hit->Owner().name);
		return names;
	}
	size_t Drawn() { return CanvasItems(camera).size(); }
};
} // namespace

TEST_F(CanvasTest, FillsTheViewAndDrawsInOrder) {
	Add("back", screen.Get());
	Image& box = Add("box", screen.Get(), {400, 300});
	const Ref<RectTransform> page = RectTransform::New("page", screen.Get());
	Canvas& pageCanvas = page->Add<Canvas>();
	pageCanvas.sort = -1;
	Add("under", page.Get());
	app.Step();
	EXPECT_TRUE(Near(screen->Size(), {1920, 1080}));
	EXPECT_NEAR(camera.ToViewport(box.Owner().Position()).x, 0.5f + 400 / 1920.0f, 1e-4f);
	ASSERT_EQ(Drawn(), 3u);
	EXPECT_NEAR(CanvasItems(camera)[2].toWorld(0, 3), box.Owner().Position().x, 1e-4f);

	box.Owner().SetParent(page.Get(), false);
	app.Step();
	EXPECT_NEAR(CanvasItems(camera)[1].toWorld(0, 3), box.Owner().Position().x, 1e-4f);
	box.Owner().SetParent(screen.Get(), false);

	pageCanvas.SetEnabled(false);
	Destroy(box.Owner());
	EXPECT_EQ(Drawn(), 2u); // destruction counts at once, disabling from the next frame
	app.Step();
	EXPECT_EQ(Drawn(), 1u);
}

TEST_F(CanvasTest, MeshesAreDrawnInHierarchyOrderAmongTheGraphics) {
	Add("back", screen.Get());
	const Ref<RectTransform> model = RectTransform::New("model", screen.Get());
	const Ref<Mesh> mesh = New<Mesh>();
	mesh->SetPositions(std::vector<Vec3>(3));
	mesh->SetTriangles(std::vector{0, 1, 2});
	model->Add<MeshFilter>().mesh = mesh;
	MeshRenderer& body = model->Add<MeshRenderer>();
	body.materials = {Graphic::DefaultMaterial(), Graphic::DefaultMaterial()};
	Add("front", screen.Get());
	app.Step();
	ASSERT_EQ(Drawn(), 4u);
	EXPECT_EQ(CanvasItems(camera)[1].mesh, mesh.Get());
	EXPECT_EQ(CanvasItems(camera)[2].mesh, mesh.Get());
	EXPECT_TRUE(body.IsOnCanvas());
	body.SetEnabled(false);
	EXPECT_EQ(Drawn(), 2u);
}

TEST_F(CanvasTest, RaycastsHitTheTopmostFirst) {
	Image& low = Add("low", screen.Get());
	Image& high = Add("high", screen.Get(), {40, 0});
	const Ref<RectTransform> page = RectTransform::New("page", screen.Get());
	page->Add<Canvas>().sort = 5;
	Add("untouchable", page.Get());
	app.Step();
	const Vec2 middle{camera.PixelWidth() / 2.0f, camera.PixelHeight() / 2.0f};
	EXPECT_THAT(Touched(middle), ElementsAre("high", "low"));
	EXPECT_THAT(Touched(middle + Vec2{-30, 0}), ElementsAre("low"));
	EXPECT_TRUE(Canvas::IsTouchable(high, middle));
	EXPECT_FALSE(Canvas::IsTouchable(low, middle)); // the other graphic covers it
	low.touchMargin = {50, 0};
	EXPECT_TRUE(Canvas::IsTouchable(low, middle + Vec2{-60, 0}));
	EXPECT_FALSE(Canvas::IsTouchable(low, middle + Vec2{-30, 60}));
	high.raycastTarget = false;
	EXPECT_THAT(Touched(middle), ElementsAre("low"));
	page->Add<Raycaster>();
	low.SetEnabled(false);
	app.Step();
	EXPECT_THAT(Touched(middle), ElementsAre("untouchable"));
	Destroy(camera.Owner());
	app.Step();
	EXPECT_THAT(Touched(middle), ElementsAre()); // it has no camera any more
}

// Records the order in which graphics are built.
static std::vector<std::string> built;
namespace {
class Builder : public Graphic {
	COMPONENT(Builder, Graphic)
	void Fill(VertexBuilder&) override {
		built.push_back(Owner().name);
		if (Owner().name == "broken") throw std::runtime_error("nothing to build of");
	}
};
DESCRIBE(Builder, (), ())

class Adder : public MeshEffect {
	COMPONENT(Adder, MeshEffect)
	void Modify(VertexBuilder&) override {
		built.push_back("effect");
		for (int i = 0; i < 4; i++) Owner().Add<Raycaster>();
	}
};
DESCRIBE(Adder, (), ())
} // namespace

TEST_F(CanvasTest, BuildsOnlyWhatChangedAndTheLatePhaseLast) {
	built.clear();
	Builder& late = Add<Builder>("late", screen.Get());
	late.CustomMeshUpdateOrder = Graphic::Phase::LatePreRender;
	Builder& early = Add<Builder>("early", screen.Get());
	app.Step(3);
	EXPECT_THAT(built, ElementsAre("early", "late"));
	built.clear();
	early.Rectangle().SetAnchoredPosition({5, 5});
	app.Step();
	EXPECT_TRUE(built.empty());
	early.Rectangle().SetSizeDelta({5, 5});
	late.DirtyVertices();
	app.Step();
	EXPECT_THAT(built, ElementsAre("early", "late"));
}

TEST_F(CanvasTest, AGraphicThatThrowsDoesNotAffectTheOthers) {
	built.clear();
	app.ExpectError("nothing to build of [Builder on broken]");
	Add<Builder>("broken", screen.Get());
	Add<Builder>("sound", screen.Get());
	app.Step(2);
	EXPECT_THAT(built, ElementsAre("broken", "sound"));
}

TEST_F(CanvasTest, AnEffectMayAddComponents) {
	built.clear();
	SceneObject& object = Add("image", screen.Get()).Owner();
	object.Add<Adder>();
	object.Add<Adder>();
	app.Step();
	EXPECT_THAT(built, ElementsAre("effect", "effect"));
}

static float Left(const Text& label) {
	float left = 1e9f;
	for (const Vec3 corner : label.BuiltMesh()->Positions()) left = std::min(left, corner.x);
	return left;
}

TEST_F(CanvasTest, TextIsAlignedAndWrapped) {
	Text& label = Add<Text>("label", screen.Get(), {}, {600, 100});
	label.SetText("m m");
	label.SetAlignment(Text::Alignment::Left);
	app.Step();
	EXPECT_EQ(label.BuiltMesh()->Positions().size(), 12u); // the space has a quad too
	EXPECT_NEAR(Left(label), -300, 5);
	const float width = label.PreferredWidth();
	label.SetAlignment(Text::Alignment::Right);
	app.Step();
	EXPECT_NEAR(Left(label), 300 - width, 5);

	label.SetText("one two three four");
	const float whole = label.PreferredWidth(), line = label.PreferredHeight();
	label.Rectangle().SetSizeDelta({whole * 0.6f, 100});
	label.SetAlignment(Text::Alignment::Top);
	app.Step();
	const Bounds all = [&] {
		Bounds bounds;
		for (const Vec3 corner : label.BuiltMesh()->Positions()) bounds.Include(corner);
		return bounds;
	}();
	EXPECT_LT(all.extents.x * 2, whole * 0.6f + 2);
	EXPECT_LT(all.Min().y, 50 - line); // a second line

	label.TextEditBuf() = "1.234";
	label.ForceDirtyNow();
	app.Step();
	EXPECT_EQ(label.GetText(), "1.234");
	EXPECT_EQ(label.BuiltMesh()->Positions().size(), 20u);
}

// Records the pointer events that it receives.
static std::vector<std::string> received;
namespace {
class Touchable : public Component,
				  public PointerEnterHandler,
				  public PointerExitHandler,
				  public BeginDragHandler,
				  public DragHandler {
	COMPONENT(Touchable, Component)
	void OnPointerEnter(PointerData&) override { received.push_back(Owner().name + " enter"); }
	void OnPointerExit(PointerData&) override { received.push_back(Owner().name + " exit"); }
	void OnBeginDrag(PointerData&) override { received.push_back(Owner().name + " begins"); }
	void OnDrag(PointerData&) override { received.push_back(Owner().name + " drag"); }
};
DESCRIBE(Touchable, (), ())

class TestModule : public InputModule {
	COMPONENT(TestModule, InputModule)
public:
	void Process() override {}
	void Move(Vec2 position, Touch::Phase phase = Touch::Moved) {
		bool pressed, released;
		PointerData& data = DataOf(Touch{1, position, {}, phase}, pressed, released);
		if (pressed) {
			data.pressPosition = position;
			data.press = data.drag = PointerEvents::FindHandler<DragHandler>(data.Under());
		}
		ProcessMove(data);
		ProcessDrag(data);
	}
};
DESCRIBE(TestModule, (), ())
} // namespace

TEST_F(CanvasTest, PointersEnterLeaveAndDrag) {
	Image& row = Add("row", screen.Get(), {}, {400, 100});
	Image& left = Add("left", &row.Owner(), {-100, 0});
	Image& right = Add("right", &row.Owner(), {100, 0});
	for (Image* image : {&row, &left, &right}) image->Owner().Add<Touchable>();
	const Ref<SceneObject> events = SceneObject::New("events");
	events->Add<EventSystem>();
	TestModule& module = events->Add<TestModule>();
	app.Step();

	const Vec2 middle{camera.PixelWidth() / 2.0f, camera.PixelHeight() / 2.0f};
	received.clear();
	module.Move(middle + Vec2{-100, 0}, Touch::Began);
	module.Move(middle + Vec2{-95, 0}); // below the drag threshold
	EXPECT_THAT(received, ElementsAre("left enter", "row enter"));
	received.clear();
	module.Move(middle + Vec2{100, 0});
	EXPECT_THAT(received, ElementsAre("left exit", "right enter", "left begins", "left drag"));
}
