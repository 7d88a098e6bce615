#pragma once

#include "engine/base/Math.h"
#include "math/TunnelSize.h"

// The parameters that vary between meshes of one shape: size, depth, bevel, and a hole or teeth.
struct MeshSettings {
	enum class ExtrusionMode { ExactExtrusionBevelsExtra, MaxDepthBevelIncluded };
	enum class DefaultModes { Wall, Default = Wall };
	// The tilt of the bevel, in degrees: 45, 22.5, 26.56, 63.4, 71.565 and 77.5.
	enum class BevelTiltAngle {
		Degrees_45,
		Degrees_225,
		Degrees_2656,
		Degrees_634,
		Degrees_71565,
		Degrees_775,
		Default = Degrees_45
	};
	static constexpr float DEFAULT_WALL_THICKNESS = 0.1f;

	Vec2 dim; // half size of squares, hexagons and events; full height of triangles
	float extrusionDepth = 0.1f;
	float thicknessBevel = 0.1f;
	BevelTiltAngle bevelAngle = BevelTiltAngle::Default;
	float effectAngle = 0; // rotates the hole, teeth or slice; 360 or more makes the hole round
	Vec2 holeSizing;
	int subdivisionCount = 16; // segments of round outlines
	int effectIndex = 0;       // 1 teeth, 2 saw or slice

	static MeshSettings emptyDim(Vec2 dim) { return MeshSettings().SetDim(dim); }
	static MeshSettings emptyDim(const TunnelSize& tunnelSize) { return MeshSettings().SetDim(tunnelSize); }

	MeshSettings& SetDim(Vec2 size) {
		dim = size;
		return *this;
	}
	MeshSettings& SetDim(const TunnelSize& tunnelSize) { return SetDim(tunnelSize.RawRadius() * 2); }
	MeshSettings& SetExtrusion(DefaultModes) {
		extrusionDepth = DEFAULT_WALL_THICKNESS;
		return *this;
	}
	// With MaxDepthBevelIncluded, `depth` includes both bevels.
	MeshSettings& SetExtrusion(float depth, float bevelThickness, ExtrusionMode mode, BevelTiltAngle angle);

	float CalcBevelZShift() const; // the depth of one bevel

	// The settings' share of the mesh cache key. Bevel, subdivision and effect are not part of it.
	uint32_t CalcUniqueID() const;
};
