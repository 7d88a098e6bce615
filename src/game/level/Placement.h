// What the patterns of the game modes build with. Each helper creates one kind of catalog object at the far end of
// the tunnel, sizes and colors it, positions it on the cross-section and attaches its AI. Call them from a level
// builder callback.
//
// Positions are UVs in meters from the tunnel's center (u right, v up); parameters named "lerp" run 0..1 across it.
#pragma once

#include "game/level/LevelCreator.h"
#include "math/Direction.h"
#include "visuals/catalog/WallSetups.h"

#include <string_view>

class LevelObject;
struct MeshSettings;
struct VisualSettings;

namespace LevelCreator {

enum class AttachCenteringMode { OOBBCenter, TriangleCenter };

// Stands an object on the face `parentFace` of `attachTo` or, without a parent, on that wall of the tunnel. Null for a
// name that is not in the catalog.
LevelObject* createObject(const Creator& me, std::string_view enemyRefName, Direction parentFace,
						  const MeshSettings& meshSettings, const VisualSettings& visSettings, LevelObject* attachTo,
						  Vec3 xyOffset);

// Spreads `maxIndex` objects that stand on one tunnel wall evenly along it.
void SetupTunnelFacePosBySpacing(const Creator& me, LevelObject& turret, Direction parentFace, int creationIndex,
								 int maxIndex);

} // namespace LevelCreator

namespace LevelCreator_Walls {

// A tile of the triangle grid; odd columns are upside down. `size` is the full height.
LevelObject& createWall_Triangle(const LevelCreator::LevelStepper& stepper, float size, Vec2 basePos, Int2 gridPos,
								 ShapeSetup_WallTriangle::TriangleAngle holeAngle,
								 ShapeSetup_WallTriangle::TriangleHoleSize holeSize);
// One of the six triangles of a hexagon around `basePos`, counted clockwise from the top.
LevelObject& createWall_FreeTriangle(const LevelCreator::LevelStepper& stepper, float size, Vec2 basePos,
									 int radialPart);
// A tile of the hexagon grid. `hexagonSize` is a half size.
LevelObject& createWall_Hexagon(const LevelCreator::LevelStepper& stepper, Vec2 hexagonSize, Vec2 basePos,
								Int2 gridPos);

// A plate that spins all the time.
LevelObject& createRoller_Plate(const LevelCreator::LevelStepper& stepper, bool imVertical, float initialRotationOffset,
								float randomX, float randomY);
// A flat bar, or a square block, across the tunnel that flips over once as the player approaches.
LevelObject& createRoller_Bar_VH(const LevelCreator::LevelStepper& stepper, bool vertOrHorz, float barWidth,
								 int difficulty, float tunnelLerp);
LevelObject& createRoller_Block_VH(const LevelCreator::LevelStepper& stepper, bool vertOrHorz, float blockWidth,
								   int difficulty, float tunnelLerp);

} // namespace LevelCreator_Walls

namespace LevelCreator_InfiniteWalls {

// A gray bar from wall to wall, kept inside the tunnel.
LevelObject& createWall_VH(const LevelCreator::LevelStepper& stepper, bool imVertical, float wallWidth,
						   float eventLerp);

} // namespace LevelCreator_InfiniteWalls

namespace LevelCreator_Structures {

LevelObject& createStructure_Tower(const LevelCreator::LevelStepper& stepper, Direction alignedToWall, float lerpPos);

// One port of a pair; create both in one structure scope. The root port also brings the beam between them.
LevelObject& createLaserPorts(const LevelCreator::Creator& me, bool imRoot, bool closedAtPlayer,
							  Direction alignedToWall, float tunnelUVLerpPos01, bool doPingPong);

} // namespace LevelCreator_Structures

namespace LevelCreator_Turret {

// An armed enemy, placed as by createObject. Null for a name that is not in the catalog.
LevelObject* createAnyParentedEnemy(const LevelCreator::Creator& me, std::string_view enemyRefName,
									Direction parentFace, int difficulty, float FirstShotDelay, LevelObject* AttachedTo,
									Vec3 FaceXY);

// A row of up to three turrets on `primarySurface`; any further ones go on the opposite face.
void createTurret_Attach2Surface_WideStrip(const LevelCreator::Creator& me, LevelObject& attachTo,
										   Direction primarySurface, int difficulty, int turretCount);

// Turrets in the middle of a plate, alternately on its near and far face. A triangle carries at most one.
void createTurret_Attach_FlipSides(const LevelCreator::Creator& me, LevelObject& attachTo, int difficulty,
								   int turretCount, LevelCreator::AttachCenteringMode centeringMode);

} // namespace LevelCreator_Turret

// Invisible boxes that react to the player. Sizes are half sizes.
namespace LevelCreator_Events {

LevelObject& createEvent_Exact(const LevelCreator::LevelStepper& stepper, Vec2 uvPos, Vec2 dims);
// Covers the whole cross-section.
LevelObject& createEvent_Wide(const LevelCreator::LevelStepper& stepper);
// The hit box of a laser beam.
LevelObject& createEvent_Laser(const LevelCreator::LevelStepper& stepper, float width);

} // namespace LevelCreator_Events

// Spinning objects that float wholly inside the tunnel.
namespace LevelCreator_BonusItems {

void createBonus_Item(const LevelCreator::LevelStepper& stepper, std::string_view refName, float posXLerp01,
					  float posYLerp01);
void createTarget_Practice(const LevelCreator::LevelStepper& stepper, float randomX, float randomY);

} // namespace LevelCreator_BonusItems
