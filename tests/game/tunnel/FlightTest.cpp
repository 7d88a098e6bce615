#include "game/flow/Player.h"
#include "game/tunnel/WorldBit.h"
#include "support/GameFlight.h"

#include <gtest/gtest.h>

TEST(FlightTest, FromTheFirstBitToTheMenu) {
	Flight flight;
	const World& world = flight.world();
	EXPECT_NEAR(world.PlayerLerper()->gameMeter_Norm, 5, 0.01f);
	EXPECT_NEAR(world.FarLerper()->gameMeter_Norm, 105, 0.01f);

	flight.Fly(60, [&] {
		ASSERT_LE(world.Bits().size(), 8u);
		const float player = world.PlayerLerper()->gameMeter_Norm;
		ASSERT_NEAR(world.FarLerper()->gameMeter_Norm - player, 100, 0.01f);
		ASSERT_NEAR(player - world.NearLerper()->gameMeter_Norm, 5, 4);
		ASSERT_LT(Length(world.PlayerLerper()->Pos()), 110);
	});
	EXPECT_EQ(flight.modes, (std::vector<std::string>{"empty", "starstretch", "mainmenu"}));
	EXPECT_NEAR(Player::CurSpeed(), 20, 0.01f);
}
