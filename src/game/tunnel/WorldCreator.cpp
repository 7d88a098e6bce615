/*
 * Holds the single world and the settings that new bits are built from. CreateWorld must run
 * before GenerateNextBit, which picks a path builder by bit type and hands the finished bit to the
 * world. The settings live in per-app state, which the static getters read, so they work without a
 * component.
 */
#include "game/tunnel/WorldCreator.h"

#include "engine/base/PerApp.h"
#include "engine/objects/Describe.h"
#include "game/tunnel/BitSetup.h"
#include "game/tunnel/BitsFactory.h"
#include "game/tunnel/TurnSetup.h"
#include "game/tunnel/World.h"
#include "game/tunnel/WorldBit.h"

DESCRIBE(WorldCreator, (worldColor, defaultBitLength, defaultBitFadeMeters), ())

namespace {
// The authored values are copied here so that they outlive the component. The defaults apply until it wakes.
struct WorldState {
	Color32 worldColor{5, 18, 22, 255};
	float defaultBitLength = 25, defaultBitFadeMeters = 10;
	TunnelSize dimensions = TunnelSize::def_9_6;
	float aspect = 1;
	Ref<WorldCreator> instance;
	std::unique_ptr<World> world;
};
WorldState& State() { return PerApp<WorldState>(); }
} // namespace

void WorldCreator::OnWake() {
	if (Alive(State().instance)) { // only the first instance is used
		Destroy(*this);
		return;
	}
	State().instance = this;
	State().worldColor = worldColor;
	State().defaultBitLength = defaultBitLength;
	State().defaultBitFadeMeters = defaultBitFadeMeters;
}

Color WorldCreator::WorldColor() { return ToColor(State().worldColor); }
float WorldCreator::DefaultBitLength() { return State().defaultBitLength; }
float WorldCreator::DefaultBitFadeMeters() { return State().defaultBitFadeMeters; }

World* WorldCreator::world() { return State().world.get(); }
// Replaces and destroys an earlier world, so pointers to it must not be kept across this call.
void WorldCreator::CreateWorld() { State().world = std::make_unique<World>(); }
bool WorldCreator::IsGameLerpersActive() { return world() && world()->IsReady(); }

void WorldCreator::GenerateNextBit(BitSetup& bitSetup) {
	// The test precedes the insertion: at 100 bits one more is still added, and at 101 the call
	// returns without a bit. Callers therefore have to check `nextBit` afterwards.
	if (world()->Bits().size() > 100) return;
	WorldBit& bit = *WorldBit::NewWorldBit(bitSetup);
	bit.bitDimensions = TunnelDim();
	const TurnSetup& turn = *bitSetup.turnSetup_Shared;
	switch (bitSetup.bitType) {
	case BitType::Turn: BitsFactory::createTurn(turn, bit.GamePath); break;
	case BitType::Spline: BitsFactory::createSpline(turn, bit.GamePath); break;
	default: BitsFactory::createStraight(turn, bit.GamePath);
	}
	// The path must be complete by now, since inserting aligns it and derives the end meter from
	// its length.
	world()->insertBitToEnd(bit);
}

TunnelSize WorldCreator::TunnelDim() { return State().dimensions; }
float WorldCreator::TunnelAspect() { return State().aspect; }

void WorldCreator::NewTunnelDim(TunnelSize dim) {
	State().dimensions = dim;
	// A tunnel 9 wide and 6 high has an aspect of 1.5; the height must not be 0.
	State().aspect = dim.wh.x / dim.wh.y;
}
