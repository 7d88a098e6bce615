#include "geometry2d/Outlines.h"

#include <gtest/gtest.h>

TEST(EdgeStripInfoTest, PointsLevelWithVerticesAndEdges) {
	const EdgeStripInfo square = Rectangle({0, 0}, {10, 10});
	const EdgeStripInfo diamond({{5, 0}, {0, 5}, {5, 10}, {10, 5}});
	const EdgeStripInfo step({{0, 0}, {0, 4}, {4, 4}, {4, 6}, {8, 6}, {8, 0}});
	const struct {
		const EdgeStripInfo& loop;
		Vec2 point;
		bool inside;
	} cases[] = {{square, {5, 10}, true},   {square, {5, 0}, false},   {square, {-1, 0}, false},
				 {square, {10, 5}, false},  {diamond, {-1, 5}, false}, {diamond, {2, 5}, true},
				 {diamond, {4, 10}, false}, {step, {5, 4}, true},      {step, {-1, 6}, false}};
	for (const auto& c : cases) EXPECT_EQ(c.loop.IsInside(c.point), c.inside) << c.point.x << ", " << c.point.y;
}
