#pragma once

#include "core/runtime/EngBehavior.h"
#include "engine/base/Math.h"
#include "maths/TunnelSize.h"

class BitSetup;
class World;

// Holds the world and what new bits of it are like. The fields are authored; they count from the component's wake on.
class WorldCreator : public EngBehavior {
	COMPONENT(WorldCreator, EngBehavior)

public:
	static constexpr float WORLD_NEAR_METERS = 5;  // behind the player, where bits are dropped
	static constexpr float WORLD_FAR_METERS = 100; // ahead of him, where new ones appear
	static constexpr float CAMERA_NEAR_PLANE = 0.2f;
	static constexpr float CAMERA_FADE_DIST = 90; // where the tunnel's light ends in fog
	static constexpr Vec2 MinMaxBitLength{20, 98};
	static constexpr Vec3 MaxTurnAnglesPHR{50, 60, 70};                      // of a game's turns
	static constexpr float MEAN_SCALE(float length) { return length / 100; } // turns are told for each 100 metres

	Color32 worldColor{5, 18, 22, 255};
	float defaultBitLength = 25;
	float defaultBitFadeMeters = 10; // in which strips of light appear and vanish

	static Color WorldColor();
	static float DefaultBitLength();
	static float DefaultBitFadeMeters();

	static World* world(); // none before the tunnel has started
	static void CreateWorld();
	static bool IsGameLerpersActive();
	static void GenerateNextBit(BitSetup& bitSetup); // refused in a world that holds more than 100

	// The cross-section of the bits to come; those that are there keep theirs.
	static TunnelSize TunnelDim();
	static float TunnelAspect();
	static void NewTunnelDim(TunnelSize dim);
	static void NewTunnelDim(float w, float h) { NewTunnelDim(TunnelSize{{w, h}}); }
	static void ResetTunnelDim() { NewTunnelDim(TunnelSize::def_9_6); }

protected:
	void OnWake() override;
};
