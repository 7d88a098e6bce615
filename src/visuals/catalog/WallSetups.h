// Shape setups that fit a wall's outlines to the size that a level asks for.
#pragma once

#include "shapes/ShapeModifier.h"
#include "shapes/ShapeRaw.h"
#include "shapes/ShapeRawGroup.h"
#include "shapes/ShapeSetupBase.h"

class ShapeSetup_Wall : public ShapeSetupBase {
	COMPONENT(ShapeSetup_Wall, ShapeSetupBase)
public:
	bool CanKillNow() const override { return false; }
	bool CanWarmup() const override { return false; }

protected:
	// Sets depth and bevel and returns the size to use: settings.dim, or (3, 3) if that is unset.
	Vec2 SetupThickness(const MeshSettings& settings, float extrusion, float bevel);

	Ref<ShapeRawGroup> wallGroup;
};

class ShapeSetup_WallSquare : public ShapeSetup_Wall {
	COMPONENT(ShapeSetup_WallSquare, ShapeSetup_Wall)
public:
	void SetupMeshCreation(const MeshSettings& settings) override;

private:
	Ref<ShapeRaw> squareWall;
};

// A wall that can be split into two interlocking halves. Shared by the hexagon and the circle.
class ShapeSetup_WallWithTeeth : public ShapeSetup_Wall {
	COMPONENT(ShapeSetup_WallWithTeeth, ShapeSetup_Wall)
protected:
	void SetupTeeth(SceneObject& root, float angle, Vec2 bevel); // `bevel` is relative to the wall's size

	Ref<ShapeRaw> teethHalfSplit, teethUpper, teethLower;
	float teethYSpacing = 0.4f, teethDepth = 0.14f, teethThickness = 0.25f;
};

class ShapeSetup_WallHexagon : public ShapeSetup_WallWithTeeth {
	COMPONENT(ShapeSetup_WallHexagon, ShapeSetup_WallWithTeeth)
public:
	void SetupMeshCreation(const MeshSettings& settings) override;

private:
	Ref<ShapeRaw> squareWall;
	Ref<ShapeModifier> modifier; // widens flat hexagons by moving their halves apart
	Ref<SceneObject> hideRootTeeth, hideRootSimpleSlice;
	Ref<ShapeRaw> simpleDriller;
};

class ShapeSetup_WallCircle : public ShapeSetup_WallWithTeeth {
	COMPONENT(ShapeSetup_WallCircle, ShapeSetup_WallWithTeeth)
public:
	void SetupMeshCreation(const MeshSettings& settings) override;

private:
	Ref<ShapeRaw> circleHull;
	Ref<SceneObject> rootTeeth, rootSaw;
	Ref<ShapeRaw> sawUpper, sawLower;
};

// Half of a door. The notch in its right edge forms a hole with the upside-down triangle next to it.
class ShapeSetup_WallTriangle : public ShapeSetup_Wall {
	COMPONENT(ShapeSetup_WallTriangle, ShapeSetup_Wall)
public:
	enum class TriangleAngle { Angle_Horizontal, Angle_22_5, Angle_45, Angle_67_5, Angle_Vertical, Angle_Circle };
	enum class TriangleHoleSize { None, Wide_2_1, Rectangle_18_13, Square_25_25 };
	static float AngleHelper(TriangleAngle type);
	static Vec2 HoleSizeHelper(TriangleHoleSize type);

	void SetupMeshCreation(const MeshSettings& settings) override;

private:
	Ref<ShapeRaw> triangleWall, drillerBlock;
};
