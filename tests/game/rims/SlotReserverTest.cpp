#include "game/rims/SlotReserver.h"

#include <gtest/gtest.h>

using Slot = SlotReserver::Indexer;

TEST(SlotReserverTest, ArcsWrapAndDepthsClamp) {
	EXPECT_EQ((Slot{.arc = 9, .Xoffset = 3}).Arc(), -8);
	EXPECT_EQ((Slot{.arc = 10}).Arc(), -10);
	EXPECT_EQ((Slot{.depth = 40}).Depth(), 19);

	SlotReserver reserver(ReserveType::Rim);
	EXPECT_TRUE(reserver.TryReserveSlot({.arc = 10, .depth = 3}));
	EXPECT_FALSE(reserver.TryReserveSlot({.arc = -10, .depth = 3}));
	reserver.Clear();
	EXPECT_TRUE(reserver.IsFreeSlot({.arc = -10, .depth = 3}));
}

TEST(SlotReserverTest, SlotsLieOnTheWallsOrOnACircle) {
	struct Case {
		Slot slot;
		Vec2 center, tangent;
		float width;
	};
	const Case cases[] = {
		{{.arc = 0, .depth = 9}, {0, 3}, {1, 0}, 0.6f},
		{{.arc = 3, .depth = 9}, {3, 2.4f}, {0, -1}, 0.6f},  // right wall, highest slot
		{{.arc = -3, .depth = 9}, {-3, 2.4f}, {0, 1}, 0.6f}, // left wall: the same slot, mirrored
		{{.arc = 5, .depth = 3, .genType = SlotReserver::SlotType::Radial}, {0.98769f, 0}, {0, -1}, 0.15643f},
	};
	for (const Case& c : cases) {
		const SlotReserver::Segment segment = SlotReserver::GetSlotCenterAndTangent(c.slot);
		EXPECT_LT(Distance(segment.center, c.center), 1e-4f) << c.slot.arc;
		EXPECT_LT(Distance(segment.tangent, c.tangent), 1e-4f) << c.slot.arc;
		EXPECT_NEAR(segment.tangentWidth, c.width, 1e-4f) << c.slot.arc;
	}
}
