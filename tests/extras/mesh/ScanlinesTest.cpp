#include "extras/mesh/Scanlines.h"

#include "support/TestApp.h"

#include <gmock/gmock.h>

TEST(ScanlinesTest, QuadsCoverEverySecondRow) {
	TestApp app;
	app.ExpectError("OBSOLETE triangles SET, use SetTriangle without bounds !");
	const Ref<Mesh> mesh = Creators::CreateScanlineMesh(5);
	std::vector<float> heights;
	for (const Vec3 vertex : mesh->Positions()) heights.push_back(vertex.y);
	EXPECT_THAT(heights, testing::Pointwise(testing::FloatEq(), {0.0f, 0.0f, 0.2f, 0.2f, 0.4f, 0.4f, 0.6f, 0.6f}));
	EXPECT_EQ(mesh->Triangles().size(), 12u);
	EXPECT_EQ(app.Errors().size(), 1u);
}
