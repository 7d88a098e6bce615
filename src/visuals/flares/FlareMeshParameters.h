#pragma once

#include "core/runtime/EngBehavior.h"
#include "engine/base/Math.h"

#include <string>

class MeshData;

// The recipe for one flat flare mesh. "UV scales" are rows of the lookup texture: 0 is dark, 1 is white-hot.
struct FlareSettings {
	enum class MeshType { Star, Ring, Circle, Anamorphic }; // Anamorphic is a circle, meant to be squeezed

	std::string refName;
	MeshType meshType = MeshType::Star;
	int streakCount = 0; // streaks of a star, segments of a ring or circle
	float globalScale = 1;
	float streakLength = 1;                    // star: distance of the tips
	float midLength = 0;                       // star: distance of the notches between the streaks
	float midPointLocationLerpInStreak = 0.5f; // where the mid vertices lie between the inside and the outside
	float brightestUVScale = 1;                // at the center, or on a ring's mid vertices
	float middleUVScale = 0.5f;                // on the mid vertices of a star or circle
	Vec2 randomGenerator1{1, 1};               // star: range of the random factor on each tip
	Vec2 effectMinMaxValues{0, 1};             // inner and outer radius of a ring; a circle uses the outer one
	float angleOffset = 0;                     // degrees, counter-clockwise
	Vec2 squeeze{1, 1};
	int cloneCount = 0; // extra copies, spread around the center
	float cloneDistance = 0;
	Vec2 cloneRandomRotationRange; // degrees by which each copy turns about itself

	// Half the angle between two streaks. With clones it is 180 / cloneCount degrees, though these stand
	// 360 / (cloneCount + 1) degrees apart.
	float HalfStreakAngle() const { return 180.0f / float(cloneCount >= 1 ? cloneCount : streakCount); }
};

// Replaces the indices, vertices and UVs of `mesh`. The flare lies in the plane z = 0 around the origin.
void createFlare(MeshData& mesh, const FlareSettings& settings);

// Authors one flare mesh as a child of the FlareGenerator.
class FlareMeshParameters : public EngBehavior, public FlareSettings {
	COMPONENT(FlareMeshParameters, EngBehavior)

public:
	const FlareSettings& settings() const { return *this; }
};
