// Outline sources, modifiers and their combination in a group.
#include <cmath>
#include <gmock/gmock.h>

#include "engine/objects/SceneObject.h"
#include "geometry2d/Triangulate2D.h"
#include "shapes/ShapeCollector.h"
#include "shapes/ShapeCreator.h"
#include "shapes/ShapeEffect.h"
#include "shapes/ShapeMirror.h"
#include "shapes/ShapeModifier.h"
#include "shapes/ShapeRaw.h"
#include "shapes/ShapeRawGroup.h"
#include "support/TestApp.h"

using Outlines = std::vector<EdgeStripInfo>;

static EdgeStripInfo UnitSquare() { return EdgeStripInfo({{0, 0}, {0, 1}, {1, 1}, {1, 0}}); }

static void ExpectPoints(const EdgeStripInfo& outline, const std::vector<Vec2>& expected) {
	ASSERT_EQ(outline.points.size(), expected.size());
	for (size_t i = 0; i < expected.size(); i++)
		EXPECT_LT(Distance(outline.points[i], expected[i]), 1e-4f)
			<< i << ": " << outline.points[i].x << ", " << outline.points[i].y;
}

TEST(OutlineTest, CirclesAndArcs) {
	const float s = std::sqrt(0.5f), r3 = std::sqrt(3.0f);
	ExpectPoints(ShapeCreator::GetCircle(1, 4), {{s, s}, {s, -s}, {-s, -s}, {-s, s}});
	const EdgeStripInfo square = ShapeCreator::GetCircle(1, 4);
	for (Vec2 p : square.points) EXPECT_TRUE(Same(Vec2{std::abs(p.x), std::abs(p.y)}, square.points[0])) << "bit-exact";
	EXPECT_EQ(square.points[0].x, square.points[0].y);
	ExpectPoints(ShapeCreator::GetCircle(2, 3), {{0, 2}, {r3, -1}, {-r3, -1}});
	ExpectPoints(ShapeCreator::GetArc(1, 0.5f, 90, 0, 0, 0, 2), {{0, 1}, {1, 0}, {0.5f, 0}, {0, 0.5f}});
	ExpectPoints(ShapeCreator::GetArc(1, 0, 0, 90, 0, 0, 2), {{0, 1}, {1, 0}, {0, 0}});
}

TEST(OutlineTest, FullRingsAreWhole) {
	for (int segments = 3; segments <= 128; segments++)
		for (const float inner : {0.0f, 0.5f, 0.95f}) {
			EdgeStripInfo ring = ShapeCreator::GetArc(1, inner, 0, 360, 0, 0, segments);
			ShapeCreator::Rotate(ring, 20);
			std::vector<int> triangles;
			ASSERT_TRUE(Triangulate2D::Triangulate(ring.points, triangles)) << segments << ", " << inner;
			double area = 0;
			for (size_t i = 0; i < triangles.size(); i += 3)
				area += EdgeStripInfo(
							{ring.points[triangles[i]], ring.points[triangles[i + 1]], ring.points[triangles[i + 2]]})
							.SignedArea();
			EXPECT_NEAR(area, ring.SignedArea(), 1e-5) << segments << ", " << inner;
		}
}

TEST(OutlineTest, FitsOfSourcesAndGroupsDiffer) {
	using enum RegionFitMode;
	struct Case {
		RegionFitMode mode;
		Vec2 sourceMin, sourceMax, groupMin, groupMax;
	};
	// An outline from (1, 2) to (3, 6), fitted to (2, 1).
	const Case cases[] = {
		{None, {1, 2}, {3, 6}, {1, 2}, {3, 6}},
		{CenteredOOBB, {-1, -2}, {1, 2}, {-1, -2}, {1, 2}},
		{FitRectangle_OrigoToUpRight, {0, 0}, {2, 1}, {0, 0}, {2, 1}},
		{FitCentered, {-2, -1}, {2, 1}, {-1, -0.5f}, {1, 0.5f}},
		{CenteredMass, {-1, -2}, {1, 2}, {-1, -2}, {1, 2}},
		{BottomYZero, {1, 0}, {3, 4}, {1, 0}, {3, 4}},
		{FitRectangle_LeftOrigo_Height, {0, -0.5f}, {2, 0.5f}, {0, -0.5f}, {2, 0.5f}},
		{SimpleScale, {-2, -1}, {2, 1}, {2, 2}, {6, 6}},
		{FitHeightKeepAspect, {-2, -1}, {2, 1}, {0.5f, 2}, {1.5f, 6}},
	};
	for (const Case& c : cases) {
		SCOPED_TRACE(int(c.mode));
		Outlines source = {EdgeStripInfo({{1, 2}, {1, 6}, {3, 6}, {3, 2}})};
		EdgeStripInfo group = source[0];
		ShapeCreator::AlignFit(source, c.mode, {2, 1});
		group.FitToCenteredArea(c.mode, {2, 1});
		for (const auto& [box, min, max] : {std::tuple(source[0].CalcOOBB(), c.sourceMin, c.sourceMax),
											std::tuple(group.CalcOOBB(), c.groupMin, c.groupMax)}) {
			EXPECT_TRUE(Near(box.Min, min)) << box.Min.x << ' ' << box.Min.y;
			EXPECT_TRUE(Near(box.Max, max)) << box.Max.x << ' ' << box.Max.y;
		}
	}
}

TEST(OutlineTest, CopiesInRowsGridsAndFans) {
	ShapeRaw source;
	source.subdivision = 4;
	source.cloneCount = 5;
	source.cloneColumns = 2;
	source.cloneSpacing = {4, 3};
	source.cloneType = ShapeRaw::CloneType::Grid;
	source.cloneHalfShiftEveryLine = true;
	const auto center = [](const EdgeStripInfo& outline) { return outline.CalcOOBB().Center(); };
	Outlines copies = source.Create();
	ASSERT_EQ(copies.size(), 5u);
	EXPECT_TRUE(Near(center(copies[1]), Vec2{4, 0}));
	EXPECT_TRUE(Near(center(copies[3]), Vec2{6, 3}));

	source.cloneType = ShapeRaw::CloneType::Radial;
	source.cloneCount = 4;
	source.cloneSpacing = {0, 2};
	source.cloneAngleRange = {0, 360};
	copies = source.Create();
	EXPECT_TRUE(Near(center(copies[1]), Vec2{2, 0}));
	for (const EdgeStripInfo& copy : copies) EXPECT_TRUE(copy.IsCWStrip());
}

TEST(OutlineTest, ModifiersChamferAndSeparate) {
	ShapeModifier modifier;
	modifier.bevelMode = ShapeModifier::BevelMode::RelativeRadiusToLineLength;
	Outlines loops = {UnitSquare()};
	modifier.Evaluate(loops, {});
	EXPECT_EQ(loops[0].Count(), 8u);
	EXPECT_NEAR(Distance(loops[0].points[0], {0, 0}), 0.018f, 1e-4f);

	modifier.bevelConvexAnglesBiggerThan = 100;
	loops = {UnitSquare()};
	modifier.Evaluate(loops, {});
	EXPECT_EQ(loops[0].Count(), 4u);

	modifier.bevelConvexAnglesBiggerThan = 50;
	modifier.bevelMode = ShapeModifier::BevelMode::AbsoluteRadius;
	modifier.bevelRadius = 0.3f;
	modifier.bevelRadiusLimit = 0.2f;
	modifier.bevelSegments = 8;
	loops = {UnitSquare()};
	modifier.Evaluate(loops, {});
	EXPECT_EQ(loops[0].Count(), 36u);
	for (Vec2 p : loops[0].points) {
		const Vec2 corner = {Clamp(p.x, 0.2f, 0.8f), Clamp(p.y, 0.2f, 0.8f)};
		EXPECT_NEAR(Distance(p, corner), 0.2f, 1e-4f) << "round";
	}

	ShapeModifier separate;
	separate.effectType = ShapeModifier::EffectType::SeparateX;
	separate.squeezeParameters = {0.2f, 0};
	loops = {EdgeStripInfo({{-0.5f, 0}, {0.0005f, 1}, {0.5f, 0}})};
	separate.Evaluate(loops, {});
	ExpectPoints(loops[0], {{-0.7f, 0}, {0.0005f, 1}, {0.7f, 0}});
}

namespace {
struct Group {
	ShapeRawGroup& group = SceneObject::New("group")->Add<ShapeRawGroup>();

	template<class T> T& Add(Vec2 position = {}) {
		const Ref<SceneObject> object = SceneObject::New("source", &group.Owner());
		object->SetLocalPosition({position.x, position.y, 0});
		return object->Add<T>();
	}
	ShapeRaw& AddSquare(Vec2 half, Vec2 position = {}) {
		ShapeRaw& square = Add<ShapeRaw>(position);
		square.fitType = RegionFitMode::FitCentered;
		square.fitArea = half;
		return square;
	}
};
} // namespace

TEST(ShapeGroupTest, SourcesCombineInTheirOrder) {
	TestApp app;
	Group shape;
	shape.AddSquare({1, 1});
	shape.AddSquare({1, 0.2f}, {0.5f, 0}).blending = BooleanMode::Drill;
	Outlines result = shape.group.CreateBooleans();
	ASSERT_EQ(result.size(), 1u);
	EXPECT_EQ(result[0].Count(), 8u);

	// A modifier affects only the sources before it.
	ShapeModifier& shear = shape.Add<ShapeModifier>();
	shear.shearPower = 1;
	shear.effectCenter = 0.5f;
	shape.AddSquare({0.1f, 0.1f}, {5, 0});
	result = shape.group.CreateBooleans();
	ASSERT_EQ(result.size(), 2u);
	OOBB_2D_Thin sheared = result[0].CalcOOBB(), straight = result[1].CalcOOBB();
	if (sheared.Width() < straight.Width()) std::swap(sheared, straight);
	EXPECT_NEAR(sheared.Width(), 4, 0.01f);
	EXPECT_NEAR(straight.Width(), 0.2f, 0.01f);
}

TEST(ShapeGroupTest, TheGroupScalesAboutItsOwnPosition) {
	TestApp app;
	Group shape;
	shape.AddSquare({2, 1});
	shape.group.Owner().SetPosition({1, 0, 0});
	shape.group.finalScale = {2, 2};
	const OOBB_2D_Thin box = CalcFullOOBB(shape.group.CreateBooleans());
	EXPECT_NEAR(box.Right(), 3, 1e-4f);
	EXPECT_NEAR(box.Left(), -5, 1e-4f);
}

TEST(ShapeGroupTest, ANegativeScaleKeepsOutlinesClockwise) {
	TestApp app;
	for (const bool mirrorGroup : {false, true}) {
		Group shape;
		ShapeRaw& source = shape.AddSquare({1, 1});
		(mirrorGroup ? shape.group.Owner() : source.Owner()).SetLocalScale({-1, 1, 1});
		EXPECT_TRUE(source.FullShapeRef().at(0).IsCWStrip()) << mirrorGroup;
		EXPECT_TRUE(shape.group.CreateBooleans().at(0).IsCWStrip()) << mirrorGroup;
	}
	Group shape;
	shape.AddSquare({1, 1});
	shape.group.finalScale = {-1, 1};
	EXPECT_TRUE(shape.group.CreateBooleans().at(0).IsCWStrip());
	shape.group.fitType = RegionFitMode::FitCentered;
	shape.group.fitArea = {1, -1};
	EXPECT_TRUE(shape.group.CreateBooleans().at(0).IsCWStrip());
	ShapeModifier& squeeze = shape.Add<ShapeModifier>();
	squeeze.effectType = ShapeModifier::EffectType::Squeeze_Linear;
	squeeze.squeezeParameters = {-1, -0.5f};
	EXPECT_TRUE(shape.group.CreateBooleans().at(0).IsCWStrip());
}

TEST(ShapeGroupTest, ABatchHasOneMeshAndTheOutlinesOfItsFirstGroup) {
	TestApp app;
	ShapeCollector& collector = SceneObject::New("shape")->Add<ShapeCollector_2D>();
	for (const float x : {-3.0f, 3.0f}) {
		Group part;
		part.group.Owner().SetParent(&collector.Owner(), false);
		part.group.imUniqueMaterial = false;
		part.AddSquare({1, 1}, {x, 0});
	}
	ShapeCreationInfo info;
	ASSERT_TRUE(collector.CreateRuntime(info, ShapeRebuildSettings::fastMeshAndShape(), nullptr));
	ASSERT_EQ(info.fastMeshes.size(), 1u);
	EXPECT_NEAR(info.origStripOOOBB.Width(), 8, 1e-4f);
	ASSERT_EQ(info.stripListOfStripsOfPoints[0].size(), 1u);
	EXPECT_LT(info.stripListOfStripsOfPoints[0][0][0].x, 0);
}

TEST(ShapeGroupTest, CopySourcesFollowOthers) {
	TestApp app;
	Group shape;
	ShapeRaw& original = shape.AddSquare({0.5f, 0.5f}, {2, 0});
	original.imSourceForOtherShapes = true;
	ShapeMirror& mirror = shape.Add<ShapeMirror>();
	mirror.copyFrom = &original;
	Outlines result = shape.group.CreateBooleans();
	ASSERT_EQ(result.size(), 1u);
	EXPECT_NEAR(result[0].CalcOOBB().Center().x, -2, 1e-4f);
	EXPECT_TRUE(result[0].IsCWStrip());

	ShapeEffect& grown = shape.Add<ShapeEffect>();
	grown.copyFrom = &original;
	grown.effectValue = 0.25f;
	result = shape.group.CreateBooleans();
	ASSERT_EQ(result.size(), 2u);
	EXPECT_NEAR(CalcFullOOBB(result).Right(), 2.75f, 1e-4f);

	// A source that copies itself is empty.
	mirror.clear();
	mirror.copyFrom = &mirror;
	EXPECT_EQ(shape.group.CreateBooleans().size(), 1u);
	mirror.copyFrom = nullptr;
}
