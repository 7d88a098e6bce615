#pragma once

#include "core/runtime/EngBehavior.h"
#include "engine/base/Math.h"
#include "math/TunnelSize.h"

class BitSetup;
class World;

// Owns the world and the settings for new bits. The fields are authored in the scene and apply once the component
// wakes.
class WorldCreator : public EngBehavior {
	COMPONENT(WorldCreator, EngBehavior)

public:
	static constexpr float WORLD_NEAR_METERS = 5;  // behind the player, where bits are dropped
	static constexpr float WORLD_FAR_METERS = 100; // ahead of the player, where bits are created
	static constexpr float CAMERA_NEAR_PLANE = 0.2f;
	static constexpr float CAMERA_FADE_DIST = 90; // where the rims vanish in fog
	static constexpr Vec2 MinMaxBitLength{20, 98};
	static constexpr Vec3 MaxTurnAnglesPHR{50, 60, 70};                      // limits for the turns of a level
	static constexpr float MEAN_SCALE(float length) { return length / 100; } // turns are given per 100 meters

	Color32 worldColor{5, 18, 22, 255};
	float defaultBitLength = 25;
	float defaultBitFadeMeters = 10; // distance over which rims fade in and out

	static Color WorldColor();
	static float DefaultBitLength();
	static float DefaultBitFadeMeters();

	static World* world(); // null until the tunnel has started
	static void CreateWorld();
	static bool IsGameLerpersActive();
	static void GenerateNextBit(BitSetup& bitSetup); // does nothing once the world holds more than 100 bits

	// The cross-section of future bits; existing bits keep theirs.
	static TunnelSize TunnelDim();
	static float TunnelAspect();
	static void NewTunnelDim(TunnelSize dim);
	static void NewTunnelDim(float w, float h) { NewTunnelDim(TunnelSize{{w, h}}); }
	static void ResetTunnelDim() { NewTunnelDim(TunnelSize::def_9_6); }

protected:
	void OnWake() override;
};
