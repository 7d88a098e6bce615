#include "shapes/ShapeMesher.h"

#include "geometry2d/EdgeTools.h"
#include "shapes/MeshChecks.h"

static EdgeStripInfo Polygon(int corners, float radius, float inner = 0) {
	EdgeStripInfo outline;
	for (int i = 0; i < corners; i++) {
		const float angle = 6.2831853f * (float(i) + 0.5f) / float(corners);
		outline.points.push_back(Vec2{Sin(angle), Cos(angle)} * (inner > 0 && i % 2 ? inner : radius));
	}
	return outline;
}

static EdgeStripInfo Cross() {
	std::vector<EdgeStripInfo> merged;
	EdgeTools::MergeAll(std::vector{EdgeStripInfo({{-2, -0.5f}, {-2, 0.5f}, {2, 0.5f}, {2, -0.5f}}),
									EdgeStripInfo({{-0.5f, -2}, {-0.5f, 2}, {0.5f, 2}, {0.5f, -2}})},
						merged);
	return merged[0];
}

struct Plate {
	SingleMeshValues solid;
	MesherSettings settings;
	std::vector<SelectionSetting> selection;
	InsetValues insets;
	EdgeRuleValues edges;

	explicit Plate(float bevel = 0.1f, float depth = 0.3f) {
		solid.extrusionDistance = depth;
		solid.makeFlippedMirrorSideAlso = true;
		settings.solid = &solid;
		settings.bevelFinalExpandDistance = bevel;
		settings.shape.bevelZShift = bevel;
	}
	Plate(const Plate&) = delete;

	ShapeMesh Make(EdgeStripInfo outline) {
		std::vector<EdgeStripInfo> outlines = {std::move(outline)};
		return ShapeMesher(settings).CreateSingleMeshFromShapes(outlines);
	}
};

TEST(ShapeMesherTest, SolidsAreWatertightAndFaceOutwards) {
	const std::pair<const char*, EdgeStripInfo> outlines[] = {
		{"square", Polygon(4, 2)},      {"triangle", Polygon(3, 2)},         {"hexagon", Polygon(6, 2)},
		{"circle", Polygon(64, 2)},     {"star", Polygon(10, 2, 0.9f)},      {"cross", Cross()},
		{"gear", Polygon(48, 2, 1.8f)}, {"thin star", Polygon(10, 2, 0.3f)},
	};
	for (const auto& [name, outline] : outlines)
		for (float bevel : {0.0f, 0.1f, 0.4f}) {
			SCOPED_TRACE(testing::Message() << name << ' ' << bevel);
			Plate plate(bevel);
			const ShapeMesh mesh = plate.Make(outline);
			EXPECT_EQ(OpenEdges(mesh.finalMesh), 0);
			EXPECT_GT(Volume(mesh.finalMesh), 0);
			EXPECT_NEAR(mesh.meshOOBB.Depth(), 0.3f + 2 * bevel, 1e-4f);
			const OOBB_2D_Thin flat = outline.CalcOOBB();
			EXPECT_GE(mesh.meshOOBB.Width(), flat.Width() + 2 * bevel - 1e-3f);
		}
}

TEST(ShapeMesherTest, TheBevelHasConstantWidth) {
	for (const EdgeStripInfo& outline : {Polygon(6, 2), Cross(), Polygon(10, 2, 1.2f)}) {
		Plate plate(0.1f);
		std::vector<EdgeStripInfo> outlines = {outline};
		plate.solid.createRaycast2D = true;
		const ShapeMesh mesh = ShapeMesher(plate.settings).CreateSingleMeshFromShapes(outlines);
		for (size_t i = 0; i < outline.Count(); i++) {
			const Vec2 from = outline.points[i], to = outline.GetAt(int(i) + 1);
			const Vec2 outwards = Left(Normalized(to - from));
			const Vec2 middle = (from + to) * 0.5f;
			EXPECT_TRUE(mesh.hackRaycastResult->IsHit(middle + outwards * 0.099f));
			EXPECT_FALSE(mesh.hackRaycastResult->IsHit(middle + outwards * 0.101f));
		}
	}
}

TEST(ShapeMesherTest, SidesFollowTheirCurve) {
	Plate plate(0.1f, 1);
	plate.solid.extrusionCurve = Curve({{0, 5}, {0.5f, 1}, {0.8f, 0.5f}});
	const ShapeMesh mesh = plate.Make(Polygon(4, 2));
	EXPECT_EQ(OpenEdges(mesh.finalMesh), 0);
	ExpectOutwardNormals(mesh.finalMesh);
	const float edge = 2 * 0.70710678f + 0.1f;
	EXPECT_NEAR(mesh.meshOOBB.Right(), edge + 1, 1e-3f) << "the ring half way lies a metre further out";
	int atEnd = 0;
	for (const Vec3& p : mesh.finalMesh.finalVerts)
		atEnd += std::abs(p.z - 1.1f) < 1e-3f && std::abs(std::abs(p.x) - edge - 0.25f) < 1e-3f;
	EXPECT_GT(atEnd, 0) << "the last key also holds at the end";
}

TEST(ShapeMesherTest, PrimitivesReplaceTheOutline) {
	for (PrimitiveTypes type :
		 {PrimitiveTypes::Tetrahedron, PrimitiveTypes::Cube, PrimitiveTypes::Octahedron, PrimitiveTypes::Icosahedron}) {
		Plate plate;
		plate.solid.imPrimitive = type;
		plate.solid.partPreScale = 2;
		const ShapeMesh mesh = plate.Make(Polygon(3, 1));
		EXPECT_EQ(OpenEdges(mesh.finalMesh), 0) << int(type);
		EXPECT_GT(Volume(mesh.finalMesh), 0) << int(type);
		ExpectOutwardNormals(mesh.finalMesh);
	}
}

TEST(ShapeMesherTest, InsetsKeepTheMeshWatertight) {
	for (auto kind : {SelectionSetting::PolygonMode::FrontFace, SelectionSetting::PolygonMode::Quads,
					  SelectionSetting::PolygonMode::Any})
		for (auto align : {InsetValues::AlignMode::Scaling2Center, InsetValues::AlignMode::Absolute}) {
			Plate plate;
			SelectionSetting rule;
			rule.polygonMode = kind;
			rule.rangeCount = 100;
			plate.selection = {rule};
			plate.insets.alignMode = align;
			const float inset = align == InsetValues::AlignMode::Absolute ? 0.2f : 0.8f;
			plate.insets.insetSettings = {{0, inset}, {-1, inset}, {0, 0}, {-2, inset}};
			plate.settings.selection = &plate.selection;
			plate.settings.insets = &plate.insets;
			const ShapeMesh mesh = plate.Make(Polygon(8, 2));
			EXPECT_EQ(OpenEdges(mesh.finalMesh), 0) << int(kind) << int(align);
			EXPECT_GT(Volume(mesh.finalMesh), 0);
		}
	Plate tetrahedron;
	tetrahedron.solid.imPrimitive = PrimitiveTypes::Tetrahedron;
	SelectionSetting all;
	all.polygonMode = SelectionSetting::PolygonMode::Triangles;
	all.rangeCount = 4;
	tetrahedron.selection = {all};
	tetrahedron.insets.insetSettings = {{-10, 0.5f}};
	tetrahedron.settings.selection = &tetrahedron.selection;
	tetrahedron.settings.insets = &tetrahedron.insets;
	const ShapeMesh mesh = tetrahedron.Make(Polygon(3, 1));
	EXPECT_EQ(OpenEdges(mesh.finalMesh), 0);
	EXPECT_EQ(mesh.finalMesh.TriangleCount(), 4 * (6 + 1));
}

TEST(ShapeMesherTest, EdgeRulesSelectTheGlowingEdges) {
	using enum EdgeRuleSetting::RimLoopMode;
	const std::pair<EdgeRuleSetting, int> cases[] = {
		{{FaceOutline}, 12},                // front and back of a hexagon
		{{ExtrudeLoopBorders, 0}, 6},       // the rim
		{{ExtrudeSegmentBorders, 1}, 18},   // both bevels and the sides
		{{ExtrudeSegmentBorders, 2, 1}, 3}, // bevel faces count as segment 0
		{{BevelLoopBorders}, 0},
		{{AllEdges}, 12 + 12 + 18},
	};
	for (const auto& [rule, count] : cases) {
		Plate plate;
		plate.edges.edgeRules = {rule};
		plate.settings.edges = &plate.edges;
		const ShapeMesh mesh = plate.Make(Polygon(6, 2));
		EXPECT_EQ(int(mesh.laserEdges.size()) / 2, count) << int(rule.loopMode);
	}
}

TEST(ShapeMesherTest, AlignmentPutsTheBaseAtZero) {
	Plate plate;
	plate.solid.partPreAlignment = MeshAlignment(1 + 2 + 16 + 64); // the outline is the top view
	ShapeMesh mesh = plate.Make(Polygon(6, 2));
	EXPECT_NEAR(mesh.meshOOBB.Bot(), 0, 1e-4f);
	EXPECT_NEAR(mesh.meshOOBB.Top(), 0.5f, 1e-4f);
	EXPECT_NEAR(mesh.meshOOBB.Center().z, 0, 1e-4f);
	EXPECT_EQ(OpenEdges(mesh.finalMesh), 0);

	plate.solid.partPreAlignment = MeshAlignment(4 + 32 + 64); // the outline is the front view
	mesh = plate.Make(Polygon(3, 2));
	EXPECT_NEAR(mesh.meshOOBB.Bot(), 0, 1e-4f);
	EXPECT_NEAR(mesh.meshOOBB.Center().z, 0, 1e-4f);
}

TEST(ShapeMesherTest, TheExplosionMeshCoversTheSameArea) {
	const auto area = [](const FastMeshData& mesh) {
		double sum = 0;
		for (int i = 0; i < mesh.IndexCount(); i += 3)
			sum += Length(Cross(mesh.finalVerts[mesh.finalIndices[i + 1]] - mesh.finalVerts[mesh.finalIndices[i]],
								mesh.finalVerts[mesh.finalIndices[i + 2]] - mesh.finalVerts[mesh.finalIndices[i]])) /
				   2;
		return sum;
	};
	for (float size : {0.05f, 1.0f, 100.0f}) {
		Plate plate;
		plate.solid.explosionTriangleSize = size;
		const ShapeMesh mesh = plate.Make(Polygon(6, 2));
		EXPECT_NEAR(area(mesh.finalExplosionMesh), area(mesh.finalMesh), 1e-2);
		if (size >= 100)
			EXPECT_EQ(mesh.finalExplosionMesh.TriangleCount(), mesh.finalMesh.TriangleCount());
		else
			EXPECT_GT(mesh.finalExplosionMesh.TriangleCount(), mesh.finalMesh.TriangleCount());
	}
}

TEST(ShapeMesherTest, FlatShapesGetAGlowBorder) {
	MesherSettings settings;
	settings.bevelFinalExpandDistance = 0.1f;
	std::vector<EdgeStripInfo> outlines = {Polygon(6, 1)};
	const ShapeMesh filled = ShapeMesher(settings).CreateSingleMeshFromShapes(outlines);
	EXPECT_EQ(filled.finalMesh.TriangleCount(), 4 + 12);
	EXPECT_FALSE(filled.finalMesh.HasNormals());
	settings.flat.killFrontFaceNGON = true;
	EXPECT_EQ(ShapeMesher(settings).CreateSingleMeshFromShapes(outlines).finalMesh.TriangleCount(), 12);
}
