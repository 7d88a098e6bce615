#include "extras/geometry2d/EdgeMeshTools.h"

#include <gtest/gtest.h>

TEST(EdgeMeshToolsTest, ARingHasTwoOutlinesInOppositeDirections) {
	std::vector<int> ring;
	std::vector<Vec3> verts;
	for (int i = 0; i < 4; i++) {
		const float angle = float(i) * 1.5707963f;
		verts.push_back(Vec3{Sin(angle), Cos(angle), 0} * 2);
		verts.push_back(Vec3{Sin(angle), Cos(angle), 0});
		const int a = i * 2, b = (i * 2 + 2) % 8;
		ring.insert(ring.end(), {a, b, b + 1, a, b + 1, a + 1});
	}
	const std::vector<EdgeStripInfo> outlines = EdgeMeshTools::NewFromMesh(verts, ring);
	ASSERT_EQ(outlines.size(), 2u);
	EXPECT_NE(outlines[0].IsCWStrip(), outlines[1].IsCWStrip());
}
