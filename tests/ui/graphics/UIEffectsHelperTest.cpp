#include "ui/graphics/UIEffectsHelper.h"

#include <gtest/gtest.h>

namespace {
struct Extruded {
	std::vector<UIVertex> triangles;
	std::vector<UIEffectsHelper::GlowRegion> regions;
};
} // namespace

static Extruded Extrude(std::initializer_list<Rect> quads, Vec2 size, Vec3 worldScale = Vec3::One) {
	VertexBuilder builder;
	for (const Rect quad : quads) builder.AddQuad(quad, {0.1f, 0.2f, 0.1f, 0.2f});
	Extruded result;
	builder.CopyTriangles(result.triangles);
	UIEffectsHelper::Extrude(result.triangles, size, 0, &result.regions, worldScale);
	return result;
}

TEST(UIEffectsHelperTest, EnlargesAGlyphAndExtrapolatesItsUVs) {
	const Extruded result = Extrude({{0, 0, 10, 20}}, {3, 5});
	ASSERT_EQ(result.triangles.size(), 6u);
	for (const UIVertex& vertex : result.triangles) {
		const bool right = vertex.position.x > 5, up = vertex.position.y > 10;
		EXPECT_TRUE(Near(vertex.position, {right ? 15.0f : -5, up ? 23.0f : -3, 0}));
		EXPECT_NEAR(vertex.uv0.x, right ? 0.25f : 0.05f, 1e-6f);
		EXPECT_NEAR(vertex.uv0.y, up ? 0.43f : 0.17f, 1e-6f);
		EXPECT_TRUE(Near(vertex.normal, {0.05f, 0.03f, 0}));
		EXPECT_FLOAT_EQ(vertex.tangent.x, 0.1f);
		EXPECT_FLOAT_EQ(vertex.tangent.w, 0.4f);
	}
	ASSERT_EQ(result.regions.size(), 1u);
	EXPECT_TRUE(Same(result.regions[0], {-5, -3, 15, 23}));
}

TEST(UIEffectsHelperTest, OnlyAnUnevenScaleChangesTheUVRectangle) {
	const auto uvRectangle = [](Vec3 scale) { return Extrude({{0, 0, 10, 20}}, {3, 5}, scale).triangles[0].tangent; };
	EXPECT_TRUE(Same(uvRectangle({4, 4, 4}), {0.1f, 0.2f, 0.2f, 0.4f}));
	EXPECT_TRUE(Same(uvRectangle({2, 4, 1}), {0.1f, 0.1f, 0.4f, 0.4f}));
	EXPECT_TRUE(Same(uvRectangle({2, 0, 0}), {0.1f, 0.2f, 0.2f, 0.4f}));
}

TEST(UIEffectsHelperTest, ASpaceSeparatesTwoGlowRegions) {
	const Rect space{20, 0, 0, 0};
	EXPECT_EQ(Extrude({{0, 0, 9, 9}, {10, 0, 9, 9}, space, {30, 0, 9, 9}, {40, 0, 9, 9}}, {1, 1}).regions.size(), 2u);
	EXPECT_TRUE(Extrude({space, space}, {1, 1}).regions.empty());
	EXPECT_TRUE(Extrude({}, {1, 1}).regions.empty());
}
