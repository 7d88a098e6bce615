#include "engine/canvas/Canvas.h"
#include "engine/render/Camera.h"
#include "engine/render/Mesh.h"
#include "engine/resources/Resources.h"
#include "extras/cutouts/UIBooleanCreator.h"
#include "extras/cutouts/UIBooleanHandler.h"
#include "extras/cutouts/UIBooleanManager.h"
#include "extras/ui/SceneDecorations.h"
#include "geometry2d/Outlines.h"
#include "support/TestApp.h"
#include "visuals/flares/FlareMesh.h"

#include <gmock/gmock.h>

using Side = UIBooleanCreator::ClosingSide;

namespace {
MATCHER_P(IsNear, expected, "") { return Distance(arg, expected) < 1e-4f; }

std::vector<EdgeStripInfo> TrianglesOf(const Graphic& graphic) {
	std::vector<EdgeStripInfo> triangles;
	const Mesh* mesh = graphic.BuiltMesh();
	for (size_t i = 0; mesh && i < mesh->Triangles().size(); i++) {
		if (i % 3 == 0) triangles.emplace_back();
		triangles.back().points.push_back(ExtensionsVectors::ToVector2XY(mesh->Positions()[mesh->Triangles()[i]]));
	}
	return triangles;
}

// Which part of the 1000 x 1000 panel is left.
double PartLeft(const Graphic& graphic) {
	double area = 0;
	for (const EdgeStripInfo& triangle : TrianglesOf(graphic)) area += Area(triangle);
	return area / 1e6;
}

// A panel that spans -1..1 in the space of the outlines, whose box spans -0.48..0.48.
struct CutOutsTest : testing::Test {
	TestApp app;
	Ref<RectTransform> screen = RectTransform::New("GUI");
	UIBooleanManager& manager = SceneObject::New("manager")->Add<UIBooleanManager>();
	UIBooleanCreator& creator = SceneObject::New("creator")->Add<UIBooleanCreator>();
	Graphic& panel = RectTransform::New("panel", screen.Get())->Add<Graphic>();

	CutOutsTest() {
		Instantiate(*Load<SceneObject>("Prefabs/Flares"));
		Camera& camera = SceneObject::New("camera")->Add<Camera>();
		camera.orthographic = true;
		screen->Add<Canvas>().camera = &camera;
		panel.Rectangle().SetAnchors({0.5f, 0.5f}, {0.5f, 0.5f});
		panel.Rectangle().SetSizeDelta({1000, 1000});
		panel.booleanGroup = 1;
		manager.leftBot = NewPoint({-0.48f, -0.48f, 0});
		manager.rightTop = NewPoint({0.48f, 0.48f, 0});
		manager.creators = {nullptr, &creator};
		creator.myManager = &manager;
	}
	static Ref<SceneObject> NewPoint(Vec3 position) {
		Ref<SceneObject> point = SceneObject::New("corner");
		point->SetLocalPosition(position);
		return point;
	}
	UIBooleanHandler& NewHandler(float scale = 500, int group = 1) {
		const Ref<RectTransform> rect = RectTransform::New("handler", screen.Get());
		rect->SetActive(false);
		UIBooleanHandler& handler = rect->Add<UIBooleanHandler>();
		handler.BooleanGUIScale = scale;
		handler.myBooleanGroup = group;
		handler.booleanRootPanel = screen;
		rect->SetActive(true);
		app.Step();
		return handler;
	}
	Vec3 PositionOf(int object) const { return creator.GetEdgeTforms()[object]->LocalPosition(); }
};
} // namespace

TEST_F(CutOutsTest, BlockersCutAwayWhatLiesBeyondTheirSide) {
	UIBooleanHandler& handler = NewHandler();
	const struct {
		Side sides;
		int gridSize;
		double partLeft;
		Vec2 removed;
	} cases[] = {{Side::Left, 2, 0.75, {-260, 1}}, {Side::Right, 2, 0.75, {260, 1}}, {Side::Top, 2, 0.75, {1, 260}},
				 {Side::Bot, 2, 0.75, {1, -260}},  {Side(15), 2, 0.25, {400, 300}},  {Side::Left, 1, 0.5, {-10, 1}},
				 {Side::Top, 1, 0.5, {1, 10}}};
	for (const auto& test : cases) {
		creator.closingSideMode = test.sides;
		creator.columns = creator.rows = test.gridSize;
		creator.debugClear();
		handler.UpdateAnimation();
		app.Step();
		EXPECT_NEAR(PartLeft(panel), test.partLeft, 1e-3) << int(test.sides);
		EXPECT_FALSE(AnyCovers(TrianglesOf(panel), test.removed)) << int(test.sides);
	}
	creator.createBox();
	handler.UpdateAnimation();
	app.Step();
	EXPECT_FALSE(panel.BuiltMesh());
}

TEST_F(CutOutsTest, HolesFollowTheirObjectsOnRequestAndKeepUVsAndColors) {
	creator.closingSideMode = Side::Right;
	panel.color = {1, 0, 0, 1};
	UIBooleanHandler& handler = NewHandler();
	creator.Owner().SetLocalPosition({-1, 0, 0});
	app.Step();
	EXPECT_NEAR(PartLeft(panel), 0.75, 1e-3);
	handler.UpdateAnimation();
	app.Step();
	EXPECT_NEAR(PartLeft(panel), 0.25, 1e-3);

	const Mesh& mesh = *panel.BuiltMesh();
	for (int i = 0; i < mesh.VertexCount(); i++) {
		const Vec3 position = mesh.Positions()[i];
		EXPECT_THAT(mesh.Uvs<Vec2>(0)[i], IsNear(Vec2{position.x / 1000 + 0.5f, position.y / 1000 + 0.5f}));
		EXPECT_EQ(mesh.Colors()[i], (Color32{255, 0, 0, 255}));
	}
}

TEST_F(CutOutsTest, EachEnabledHandlerDrillsItsOwnHoles) {
	creator.closingSideMode = Side::Right;
	UIBooleanHandler &first = NewHandler(), &second = NewHandler(200);
	second.Owner().SetLocalRotation(Euler({0, 0, 90}));
	second.UpdateAnimation();
	app.Step();
	EXPECT_NEAR(PartLeft(panel), 0.75 * 0.6, 1e-3);
	first.SetEnabled(false);
	app.Step();
	EXPECT_NEAR(PartLeft(panel), 0.6, 1e-3);
	Destroy(second.Owner());
	app.Step(2);
	EXPECT_EQ(PartLeft(panel), 1);
}

TEST_F(CutOutsTest, AGroupWithoutACreatorOrAManagerKeepsItsMesh) {
	creator.closingSideMode = Side::Right;
	for (const int group : {0, 2, 9, -1}) {
		panel.booleanGroup = group;
		panel.DirtyVertices();
		NewHandler(500, group);
		EXPECT_EQ(panel.BuiltMesh()->VertexCount(), 4) << group;
	}
	panel.booleanGroup = 1;
	DestroyNow(manager);
	NewHandler();
	EXPECT_EQ(panel.BuiltMesh()->VertexCount(), 4);
}

TEST_F(CutOutsTest, TheGridGrowsTowardsTheTopRightAndHidesTinyObjects) {
	const Ref<SceneObject> oldChild = SceneObject::New("star", &creator.Owner());
	creator.leftBot = NewPoint({0, 0, 0});
	creator.rightTop = NewPoint({9, 8, 0});
	creator.flareNameToUse = "star";
	creator.closingSideMode = Side(5);
	creator.scaleX = 2;
	creator.horizontalScaleY = {1, 0.5f};
	creator.addRotator = creator.addScalePingPong = true;
	creator.RandomRotationSpeed = {60, 50};

	ASSERT_EQ(creator.GetEdgeTforms().size(), 52u);
	EXPECT_EQ(creator.GetEdgeLoop().size(), 52u);
	EXPECT_TRUE(oldChild->IsLeaving());
	EXPECT_THAT(PositionOf(0), IsNear(UIBooleanCreator::HIDDEN_LOCATION));
	EXPECT_THAT(PositionOf(10), IsNear(Vec3{2.002f, 0, 0}));
	EXPECT_THAT(PositionOf(11), IsNear(Vec3{2.005f, 2, 0}));
	EXPECT_THAT(PositionOf(12), IsNear(Vec3{2.009f, 4, 0}));
	EXPECT_THAT(PositionOf(50), IsNear(Vec3{-0.02f, 0, 0}));
	EXPECT_THAT(PositionOf(51), IsNear(Vec3{0, 8.02f, 0}));
	const SceneObject& topRight = *creator.GetEdgeTforms()[49];
	EXPECT_THAT(topRight.LocalScale(), IsNear(Vec3{32, 8, 16}));
	EXPECT_NEAR(topRight.Find<ZRotator>()->speed, 55, 5);
	EXPECT_EQ(topRight.Find<PiingPongScaler>()->speed, 0.8f);

	creator.columns = creator.rows = 1;
	creator.horizontalLerpedValue = {1, 7};
	creator.debugClear();
	EXPECT_THAT(PositionOf(0), IsNear(Vec3{4.5f, 4, 0}));
	EXPECT_FLOAT_EQ(creator.GetEdgeTforms()[0]->LocalScale().z, 0.4f);
}

// Compares the drilled panel with the placed outlines, point by point.
TEST_F(CutOutsTest, OverlappingFlaresOfEveryKindCutExactlyTheirArea) {
	creator.horizontalLerpedValue = {0.3f, 0.7f};
	creator.verticalLerpedValue = {0.4f, 0.6f};
	creator.initialRandomZRotation = {0, 360};
	UIBooleanHandler& handler = NewHandler(800);
	for (const std::string_view flare : FlareMesh::warmupFlareMeshNames) {
		creator.flareNameToUse = flare;
		creator.columns = flare == "star2" ? 10 : 4;
		creator.rows = flare == "star2" ? 5 : 3;
		creator.debugClear();
		handler.UpdateAnimation();
		app.Step();

		std::vector<EdgeStripInfo> holes;
		for (const StripGroupTransform& group : creator.GetEdgeLoop())
			std::ranges::copy(group.GetStrips(), std::back_inserter(holes));
		const std::vector<EdgeStripInfo> triangles = TrianglesOf(panel);
		int wrong = 0;
		for (int i = 0; i < 1000; i++) {
			const Vec2 point{Draw(-500, 500), Draw(-500, 500)};
			wrong += AnyCovers(holes, point) == AnyCovers(triangles, point);
		}
		EXPECT_LT(PartLeft(panel), 0.9999) << flare;
		EXPECT_LE(wrong, 1) << flare;
	}
}
