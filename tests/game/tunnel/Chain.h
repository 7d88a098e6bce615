#pragma once

#include "engine/objects/SceneObject.h"
#include "game/rims/VisualSetup.h"
#include "game/tunnel/BitSetup.h"
#include "game/tunnel/TunnelManager.h"
#include "game/tunnel/TurnSetup.h"
#include "game/tunnel/World.h"
#include "game/tunnel/WorldBit.h"
#include "game/tunnel/WorldCreator.h"
#include "math/random/RandomStates.h"
#include "support/TestApp.h"

// A tunnel without a game: the test adds its bits by hand.
struct Chain {
	TestApp app;

	Chain() {
		SceneObject::New("Tunnel")->Add<TunnelManager>();
		WorldCreator::CreateWorld();
	}

	World& world() { return *WorldCreator::world(); }

	std::vector<CountedRef<VisualSetup>> rims; // the rims of the bits added from now on

	// A dummy owner: only its address is used.
	static std::shared_ptr<Logic_Base> Mode() {
		auto identity = std::make_shared<char>();
		return {identity, reinterpret_cast<Logic_Base*>(identity.get())};
	}

	WorldBit& Add(const CountedRef<TurnSetup>& turn, std::shared_ptr<Logic_Base> mode = {},
				  BitType type = BitType::Turn) {
		const CountedRef<BitSetup> setup = BitSetup::NewBitSetup(std::move(mode), type, turn, rims);
		WorldCreator::GenerateNextBit(*setup);
		return *world().LastWorldBit();
	}
	WorldBit& AddStraight(float length, std::shared_ptr<Logic_Base> mode = {}) {
		return Add(TurnSetup::NewTurn_Straight(length), std::move(mode), BitType::Straight);
	}
	WorldBit& AddRandom(RecyclableRandomStates& random) {
		const Vec3 turn = random.Vector3_11(RandomGenerator::Turns_1st);
		return Add(
			TurnSetup::NewGameTurn(turn, {12, 21, 30}, 60, random.Range(RandomGenerator::Turns_1st, 20.0f, 98.0f)));
	}
};
