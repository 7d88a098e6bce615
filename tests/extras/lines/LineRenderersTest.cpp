#include "engine/render/Camera.h"
#include "engine/render/MeshFilter.h"
#include "engine/resources/Resources.h"
#include "extras/lines/LightningGenerator.h"
#include "palette/TextureGenerator.h"
#include "support/TestApp.h"

#include <gmock/gmock.h>

using testing::ElementsAre;

namespace {
MATCHER_P(IsNear, expected, "") { return Distance(arg, expected) < 2e-3f; }

const Mesh& MeshOf(const LineRendererBase& line) { return *line.Owner().Find<MeshFilter>()->mesh; }

struct LineRenderersTest : testing::Test {
	TestApp app;
	Camera& camera = SceneObject::New("camera")->Add<Camera>();

	template<class Renderer> Renderer& NewLine() {
		Renderer& line = SceneObject::New("line")->Add<Renderer>();
		line.lineMaterial = Load<Material>("Materials/LineGPU");
		return line;
	}
	template<class Renderer> const Mesh& Draw(const std::vector<Vec3>& points) {
		Renderer& line = NewLine<Renderer>();
		line.UpdateMeshWithWorldPoints(camera, points);
		return MeshOf(line);
	}
	LightningGenerator& NewArc(std::initializer_list<Vec3> handles) {
		LightningGenerator& arc = SceneObject::New("arc")->Add<LightningGenerator>();
		arc.camToLookAt = &camera;
		arc.lineRendererScreenGPU = &NewLine<LineRenderer3D_GPU>();
		for (const Vec3 position : handles) {
			arc.handlePoints.push_back(SceneObject::New("handle"));
			arc.handlePoints.back()->SetLocalPosition(position);
		}
		return arc;
	}
};

// The points of the line, from its center vertices.
std::vector<Vec3> ArcPoints(const LightningGenerator& arc) {
	const std::vector<Vec3>& vertices = MeshOf(*arc.lineRendererScreenGPU).Positions();
	std::vector<Vec3> points{vertices.at(0)};
	for (size_t i = 3; i < vertices.size(); i += 6) points.push_back(vertices[i]);
	return points;
}
} // namespace

TEST(LineGenerator3DTest, OnlyGentleTurnsAfterLongSegmentsAreMitered) {
	const struct {
		const char* name;
		Vec3 start, end; // the joint lies at (0, 0), at depth 2
		bool isJoined;
		Vec2 miterOut, nextMiterIn;
	} cases[] = {{"straight", {-50, 0, 1}, {50, 0, 4}, true, {0, -5}, {0, -5}},
				 {"right angle", {-50, 0, 1}, {0, 50, 4}, true, {5, -5}, {5, -5}},
				 {"127 degrees", {-50, 0, 1}, {-30, 40, 4}, false, {0, -5}, {4, 3}},
				 {"folded back", {-50, 0, 1}, {-20, 0, 4}, false, {0, -5}, {0, 5}},
				 {"two pixels long", {-2, 0, 1}, {50, 0, 4}, false, {0, -5}, {0, -5}}};
	for (const auto& test : cases) {
		SCOPED_TRACE(test.name);
		const Vec3 points[] = {test.start, {0, 0, 2}, test.end};
		const auto segments = LineGenerator3D::NewBuildLine(points, 10).segments;
		ASSERT_EQ(segments.size(), 2u);
		EXPECT_EQ(segments[0].outConnected, test.isJoined);
		EXPECT_EQ(segments[1].inConnected, test.isJoined);
		EXPECT_FALSE(segments[0].inConnected || segments[1].outConnected);
		EXPECT_THAT(segments[0].miterOut, IsNear(test.miterOut));
		EXPECT_THAT(segments[1].miterIn, IsNear(test.nextMiterIn));
		EXPECT_FLOAT_EQ(Length(segments[0].miterIn), 10);
		EXPECT_FLOAT_EQ(Length(segments[1].miterOut), 2.5f);
	}
}

TEST_F(LineRenderersTest, TheCpuLineKeepsItsWorldWidthAndSharesJoinedVertices) {
	camera.Owner().SetLocalPosition({1, 2, -3});
	const std::vector<Vec3> points{{-2, 2, 2}, {1, 2, 7}, {20, 2, 37}, {1, 2, 17}};
	const Mesh& mesh = Draw<LineRenderer3D_CPU>(points);

	std::vector<int> indices{0, 1, 2, 2, 1, 3, 2, 3, 4, 4, 3, 5, 6, 7, 8, 8, 7, 9};
	indices.resize(50 * 6, 0);
	EXPECT_EQ(mesh.Triangles(), indices);
	const float halfWidth = 100 * Tan(30 * DEG_TO_RAD) / (float(camera.PixelHeight()) / 2);
	for (int i = 0; i < 3; i++) {
		EXPECT_THAT(mesh.Positions()[2 * i], IsNear(points[i] - Vec3::Up * halfWidth));
		EXPECT_THAT(mesh.Positions()[2 * i + 1], IsNear(points[i] + Vec3::Up * halfWidth));
		EXPECT_THAT(mesh.Uvs<Vec2>(0)[2 * i], IsNear(Vec2{1, 1}));
		EXPECT_THAT(mesh.Uvs<Vec2>(0)[2 * i + 1], IsNear(Vec2{1, 0}));
	}
}

TEST_F(LineRenderersTest, TheCpuLineGrowsBeyondItsQuadCountAndShrinksAgain) {
	auto& line = NewLine<LineRenderer3D_CPU>();
	std::vector<Vec3> zigzag; // every joint is open, which takes the most vertices
	for (int i = 0; i < 200; i++) zigzag.push_back({float(i) * 0.01f, float(i % 2), 5});
	line.UpdateMeshWithWorldPoints(camera, zigzag);
	EXPECT_EQ(MeshOf(line).Triangles().size(), 199u * 6);
	EXPECT_EQ(MeshOf(line).Triangles().back(), MeshOf(line).VertexCount() - 1);

	line.UpdateMeshWithWorldPoints(camera, std::span(zigzag).first(2));
	EXPECT_EQ(std::ranges::max(MeshOf(line).Triangles()), 3);
}

TEST_F(LineRenderersTest, GpuVerticesCarryTheirPushAndDirections) {
	const Vec3 a{0, 0, 5}, b{2, 0, 5}, c{2, 3, 5}, x = Vec3::Right, y = Vec3::Up;
	const auto holds = [](auto... values) { return ElementsAre(IsNear(values)...); };
	const Vec3 center{1, 1, 0}, plus{1, 0, 4}, minus{1, 0, -4};
	for (const Mesh* mesh : {&Draw<LineRenderer3D_GPU>({a, b, c}), &Draw<LineRenderer2D_GPU>({a, b, c})}) {
		EXPECT_THAT(mesh->Positions(), holds(a, a, b, b, b, a, b, b, c, c, c, b));
		EXPECT_THAT(mesh->Uvs<Vec3>(0),
					holds(center, plus, plus, center, minus, minus, center, plus, plus, center, minus, minus));
		EXPECT_THAT(mesh->Uvs<Vec3>(1), holds(x, x, x, x, x, x, y, y, y, y, y, y));
		EXPECT_THAT(mesh->Uvs<Vec3>(2), holds(x, x, y, y, y, x, x, x, y, y, y, x));
		EXPECT_THAT(mesh->Triangles(),
					ElementsAre(0, 1, 2, 2, 3, 0, 4, 5, 0, 0, 3, 4, 6, 7, 8, 8, 9, 6, 10, 11, 6, 6, 9, 10));
	}

	const Mesh& mesh = Draw<LineRenderer3D_GPU_2D>({a, b});
	const Vec3 beyond{4, 0, 5};
	EXPECT_THAT(mesh.Uvs<Vec3>(0), holds(center, minus, minus, center, plus, plus));
	EXPECT_THAT(mesh.Uvs<Vec3>(1), holds(b, b, beyond, beyond, beyond, b));
	EXPECT_TRUE(mesh.Uvs<Vec3>(2).empty());
}

TEST_F(LineRenderersTest, ALineStaysUntilItIsReplacedOrCleanedUp) {
	const std::vector<Vec3> points{{0, 0, 5}, {1, 0, 5}};
	for (LineRendererBase* line :
		 std::initializer_list<LineRendererBase*>{&NewLine<LineRenderer3D_CPU>(), &NewLine<LineRenderer3D_GPU>(),
												  &NewLine<LineRenderer3D_GPU_2D>(), &NewLine<LineRenderer2D_GPU>()}) {
		SCOPED_TRACE(line->GetClass().name);
		SceneObject& object = line->Owner();
		line->UpdateMeshWithWorldPoints(camera, points);
		const std::vector<int> triangles = MeshOf(*line).Triangles();
		for (const size_t count : {1, 0}) line->UpdateMeshWithWorldPoints(camera, std::span(points).first(count));
		EXPECT_EQ(MeshOf(*line).Triangles(), triangles);

		line->cleanup();
		EXPECT_FALSE(object.Find<Renderer>());
		line->UpdateMeshWithWorldPoints(camera, points);
		EXPECT_EQ(MeshOf(*line).Triangles(), triangles);
		DestroyNow(*line);
		EXPECT_FALSE(object.Find<Renderer>());
	}
}

TEST_F(LineRenderersTest, AnUpdateAppliesANewColor) {
	auto& line = NewLine<LineRenderer3D_GPU>();
	for (const ColorSet color : {ColorSet::Aqua, ColorSet::Red}) {
		line.color = color;
		line.UpdateMeshWithWorldPoints(camera, {});
		EXPECT_EQ(line.Owner().Find<Renderer>()->materials.at(0)->GetTexture(KeshMaterial::Property_LaserTexture),
				  TextureGenerator::GetTextureByColor4Type(color, line.laser).texture);
	}
}

TEST_F(LineRenderersTest, LightningRunsThroughItsHandlesInItsOwnSpace) {
	LightningGenerator& arc = NewArc({{0, 0, 0}, {3, 4, 0}, {9, 0, 1}});
	arc.Owner().SetLocalPosition({0, 0, 10});
	arc.lineRendererScreen = &NewLine<LineRenderer3D_CPU>();
	arc.lineRendererScreenGPU2D = &NewLine<LineRenderer3D_GPU_2D>();
	arc.lineRendererScreenGPU2D->Owner().SetActive(false);
	arc.OnUpdate();

	const std::vector<Vec3> points = ArcPoints(arc);
	ASSERT_EQ(points.size(), 21u);
	EXPECT_THAT(points[0], IsNear(Vec3{0, 0, 10}));
	EXPECT_THAT(points[10], IsNear(Vec3{3, 4, 10}));
	EXPECT_THAT(points[20], IsNear(Vec3{9, 0, 11}));
	EXPECT_TRUE(arc.lineRendererScreen->Owner().Find<Renderer>());
	EXPECT_FALSE(arc.lineRendererScreenGPU2D->Owner().Find<Renderer>());
}

TEST_F(LineRenderersTest, LightningBendsTowardsTheUpAxesOfItsEndHandles) {
	LightningGenerator& arc = NewArc({{0, 0, 5}, {8, 0, 5}});
	arc.end().SetLocalRotation(Euler({0, 0, 180}));
	arc.OnUpdate();
	for (const Vec3 point : ArcPoints(arc)) EXPECT_NEAR(point.y, 0, 1e-5f);

	arc.handleOrientationLerp = 3;
	arc.OnUpdate();
	EXPECT_EQ(arc.handleOrientationLerp, 1);
	EXPECT_THAT(ArcPoints(arc)[10], IsNear(Vec3{4, 10 / 16.0f, 5})); // each outer key, 5 below, weighs -1/16
}

TEST_F(LineRenderersTest, LightningNeedsTwoHandlesAndFollowsThemEveryFrame) {
	LightningGenerator& arc = NewArc({{0, 0, 5}});
	app.Step(2);
	EXPECT_FALSE(arc.lineRendererScreenGPU->Owner().Find<Renderer>());

	arc.handlePoints.push_back(SceneObject::New("handle"));
	for (const float x : {1.0f, 2.0f}) {
		arc.end().SetLocalPosition({x, 0, 5});
		app.Step();
		EXPECT_THAT(ArcPoints(arc).back(), IsNear(Vec3{x, 0, 5}));
	}
}
