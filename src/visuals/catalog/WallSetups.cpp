/*
 * Fits authored outlines to the size, depth and bevel that a wall asks for. Each SetupMeshCreation
 * starts with SetupThickness, which sets the shared depth and bevel and returns a usable size,
 * then fits its hull and poses its teeth or cutters. The square and the triangle fit the hull
 * itself to the size. The hexagon and the circle keep a unit hull and let the group scale it, so
 * they convert the bevel to fractions of the size first.
 */
#include "visuals/catalog/WallSetups.h"

#include <algorithm>

#include "engine/objects/Describe.h"
#include "math/ZELVectors.h"
#include "shapes/MeshSettings.h"
#include "shapes/ShapeCollector.h"

DESCRIBE(ShapeSetup_Wall, (wallGroup), ())
DESCRIBE(ShapeSetup_WallSquare, (squareWall), ())
DESCRIBE(ShapeSetup_WallWithTeeth, (teethHalfSplit, teethUpper, teethLower, teethYSpacing, teethDepth, teethThickness),
		 ())
DESCRIBE(ShapeSetup_WallHexagon, (squareWall, modifier, hideRootTeeth, hideRootSimpleSlice, simpleDriller), ())
DESCRIBE(ShapeSetup_WallCircle, (circleHull, rootTeeth, rootSaw, sawUpper, sawLower), ())
DESCRIBE(ShapeSetup_WallTriangle, (triangleWall, drillerBlock), ())

namespace {
void SetPose(ShapeRaw& source, Vec2 position, float rotation = 0) {
	source.Owner().SetLocalPosition({position.x, position.y, 0});
	source.Owner().SetLocalRotation(Euler({0, 0, rotation}));
}

// Resets the outer radius, the pre-scale and the pose too, so values from an earlier setup can't
// add to the new fit.
void Fit(ShapeRaw& source, RegionFitMode type, Vec2 area) {
	source.radiusInnerOuter.y = 1;
	source.preScale = {1, 1};
	source.fitType = type;
	source.fitArea = area;
	SetPose(source, {});
}

// Both sides must be positive: (4, 0) counts as unset.
bool HasSize(Vec2 dim) { return dim.x > 0 && dim.y > 0; }
} // namespace

Vec2 ShapeSetup_Wall::SetupThickness(const MeshSettings& settings, float extrusion, float bevel) {
	// The cast to a reference throws std::bad_cast if Shape() is another kind of collector.
	auto& shape = dynamic_cast<ShapeCollector_SingleMesh&>(*Shape());
	shape.globalScale = 1;
	shape.extrusionDistance = extrusion;
	shape.bevelZShift = settings.CalcBevelZShift();
	wallGroup->extrudeGlowSize = bevel;
	// Both sides of the result are above 0, which the hexagon and the circle need because they
	// divide by them.
	return HasSize(settings.dim) ? settings.dim : Vec2{3, 3};
}

void ShapeSetup_WallSquare::SetupMeshCreation(const MeshSettings& settings) {
	const Vec2 size = SetupThickness(settings, settings.extrusionDepth, settings.thicknessBevel);
	Fit(*squareWall, RegionFitMode::FitCentered, size);
}

void ShapeSetup_WallWithTeeth::SetupTeeth(SceneObject& root, float angle, Vec2 bevel) {
	root.SetActive(true);
	root.SetLocalRotation(Euler({0, 0, angle}));
	// The teeth differ in size to make up for the bevel. With the default sizes and a relative
	// bevel of 0.02 on both axes, the upper one becomes 0.21 by 0.28 and the lower one 0.15 by
	// 0.22.
	teethUpper->preScale = {teethDepth + 3.5f * bevel.x, teethThickness + 1.5f * bevel.y};
	teethLower->preScale = {teethDepth + 0.5f * bevel.x, teethThickness - 1.5f * bevel.y};
	SetPose(*teethHalfSplit, {-bevel.x, 0});
	SetPose(*teethUpper, {0, teethYSpacing});
	SetPose(*teethLower, {0, -teethYSpacing});
}

void ShapeSetup_WallHexagon::SetupMeshCreation(const MeshSettings& settings) {
	constexpr float REGULAR = 0.866f; // height / width of a regular hexagon
	const Vec2 size = SetupThickness(settings, settings.extrusionDepth, settings.thicknessBevel);
	const Vec2 bevel = {settings.thicknessBevel / size.x, settings.thicknessBevel / size.y};
	Fit(*squareWall, RegionFitMode::None, {1, 1});
	// A size of 4 by 2 gives 0.866 - 0.5 = 0.366. From a ratio of 0.866 upwards the squeeze stays
	// 0.
	modifier->squeezeParameters.x = std::max(0.0f, REGULAR - size.y / size.x);
	wallGroup->fitType = RegionFitMode::SimpleScale;
	wallGroup->fitArea = size;

	hideRootSimpleSlice->SetActive(settings.effectIndex == 2);
	// Off unless SetupTeeth turns it on again, so teeth from an earlier effectIndex don't remain.
	hideRootTeeth->SetActive(false);
	if (settings.effectIndex == 1) SetupTeeth(*hideRootTeeth, -settings.effectAngle, bevel);
	if (settings.effectIndex == 2) {
		// The helper counts clockwise from the top, so at effectAngle 0 this points right and the
		// driller moves left by bevel.x. Each axis has its own relative bevel because the group
		// scales width and height separately.
		const Vec2 side = ZELVectors::AngleToVectorXY(settings.effectAngle + 90);
		SetPose(*simpleDriller, {-side.x * bevel.x, -side.y * bevel.y}, -settings.effectAngle);
	}
}

void ShapeSetup_WallCircle::SetupMeshCreation(const MeshSettings& settings) {
	const float depth = settings.CalcBevelZShift();
	// The circle passes the bevel's z shift as its bevel and twice that as its depth, in place of
	// extrusionDepth.
	const Vec2 size = SetupThickness(settings, 2 * depth, depth);
	const Vec2 bevel = {depth / size.x, depth / size.y};
	Fit(*circleHull, RegionFitMode::None, {1, 1});
	circleHull->finalScale = {1, 1};
	circleHull->subdivision = settings.subdivisionCount;
	wallGroup->fitType = RegionFitMode::SimpleScale;
	wallGroup->fitArea = size;

	rootTeeth->SetActive(false);
	rootSaw->SetActive(settings.effectIndex == 2);
	if (settings.effectIndex == 1) SetupTeeth(*rootTeeth, settings.effectAngle, bevel);
	if (settings.effectIndex == 2) {
		rootSaw->SetLocalRotation(Euler({0, 0, settings.effectAngle}));
		// The blades sit on either side of the split, both shifted left by the bevel: with a depth
		// of 0.14 and a bevel of 0.02, at x = 0.12 and x = -0.16.
		SetPose(*sawUpper, {teethDepth - bevel.x, 0});
		SetPose(*sawLower, {-teethDepth - bevel.x, -bevel.y});
	}
}

float ShapeSetup_WallTriangle::AngleHelper(TriangleAngle type) {
	// Indexed by the enum's value, so the order must match TriangleAngle. The last entry, 360,
	// makes SetupMeshCreation cut a round hole.
	constexpr float angles[] = {0, 22.5f, 45, 67.5f, 90, 360};
	return angles[int(type)];
}

Vec2 ShapeSetup_WallTriangle::HoleSizeHelper(TriangleHoleSize type) {
	// Must follow the order of TriangleHoleSize. The zero height of the first entry makes
	// SetupMeshCreation leave out the hole.
	constexpr Vec2 sizes[] = {{0, 0}, {2, 1}, {1.8f, 1.3f}, {2.5f, 2.5f}};
	return sizes[int(type)];
}

void ShapeSetup_WallTriangle::SetupMeshCreation(const MeshSettings& settings) {
	constexpr float WIDTH = 1.1257007f; // width / height; the triangle grid relies on it
	constexpr float FULL_TURN = 360;
	const float bevel = settings.thicknessBevel;
	const Vec2 size = SetupThickness(settings, settings.extrusionDepth, bevel);
	const Vec2 hole = HasSize(settings.dim) ? settings.holeSizing : Vec2{1, 1};
	const float angle = HasSize(settings.dim) ? settings.effectAngle : FULL_TURN;
	// The width follows from the height alone. A height of 4 gives about 4.5 and a hole limit of
	// 2.25, so a 2 by 1 hole fits and a 2.5 by 2.5 one is left out.
	const float width = size.y * WIDTH;
	Fit(*triangleWall, RegionFitMode::FitRectangle_OrigoToUpRight, {width, size.y});

	// Half the width limits the hole's height, too.
	const bool hasHole = angle >= 0 && hole.y > 0.001f && hole.x <= width / 2 && hole.y <= width / 2;
	drillerBlock->Owner().SetActive(hasHole);
	if (!hasHole) return;
	Fit(*drillerBlock, RegionFitMode::FitCentered, hole);
	drillerBlock->subdivision = angle >= FULL_TURN ? 64 : 4;
	// For a base from x = 0 to width, this is the middle of the right edge. The bevel then moves
	// the hole outwards, along (0.87, 0.5).
	SetPose(*drillerBlock, Vec2{0.75f * width, 0.5f * size.y} + ZELVectors::AngleToVectorXY(60) * bevel, -angle);
}
