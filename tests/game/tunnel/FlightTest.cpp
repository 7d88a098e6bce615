#include "engine/objects/SceneObject.h"
#include "game/flow/Player.h"
#include "game/modes/Logic.h"
#include "game/tunnel/TunnelManager.h"
#include "game/tunnel/World.h"
#include "game/tunnel/WorldBit.h"
#include "game/tunnel/WorldCreator.h"
#include "support/TestApp.h"

#include <gtest/gtest.h>

// The tunnel and its modes, without pages and pictures.
struct Flight {
	TestApp app;
	std::vector<std::string> modes;

	Flight() {
		app.ExpectError("Level has INVALID Logic name");
		app.ExpectError("expected the path of an asset");
		TunnelManager& tunnel = SceneObject::New("Tunnel")->Add<TunnelManager>();
		tunnel.Init();
		Note();
	}
	const World& world() { return *WorldCreator::world(); }

	void Note() {
		const std::string& mode = Logic::CurrentLogic()->idname;
		if (modes.empty() || modes.back() != mode) modes.push_back(mode);
	}
	template<class Check> void Fly(float seconds, Check check) {
		for (int frame = 0; frame < int(seconds * 60); frame++) {
			app.Step();
			Note();
			check();
			if (testing::Test::HasFatalFailure()) return;
		}
	}
	void Fly(float seconds) {
		Fly(seconds, [] {});
	}
};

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
