#include "extras/modes/patterns/TriangleWalls.h"

#include "game/level/Placement.h"
#include "game/level/ai/AISetups.h"
#include "game/level/objects/LevelObject.h"
#include "game/modes/Logic_Base.h"
#include "math/ExtensionsIntFloatDouble.h"

using LevelCreator_Walls::createWall_Triangle;
using TriangleAngle = ShapeSetup_WallTriangle::TriangleAngle;
using TriangleHoleSize = ShapeSetup_WallTriangle::TriangleHoleSize;
using enum RandomGenerator;

namespace Patterns {

// An upright triangle that retracts into the floor and an upside-down one that retracts into the ceiling.
static void createGuillotineTrianglePair(const LevelCreator::LevelStepper& mystepper, Int2 pairPos, float triangleSize,
										 Vec2 tunnelDim, Vec2 baseOffset, float offset01) {
	constexpr float METERS_PER_CYCLE = 30;
	const auto holeAngle = TriangleAngle(RandomCurrent::generator().Range(Walls_2nd, 0, 5));
	const auto holeSize = TriangleHoleSize(RandomCurrent::generator().Range(Walls_2nd, 0, 3));
	const bool openAtPlayer = ExtensionsIntFloatDouble::IsOdd(pairPos.x);

	for (const bool secondary : {false, true}) {
		LevelObject& triangle = createWall_Triangle(mystepper, triangleSize, baseOffset,
													{2 * pairPos.x + secondary, pairPos.y}, holeAngle, holeSize);
		AICreationSettings settings = AISetups::init_Guillotine_S(0, METERS_PER_CYCLE, secondary, openAtPlayer);
		settings.SetPosOpen(secondary ? 2 * tunnelDim.y : -2 * tunnelDim.y);
		settings.SetOffsetZNormalized01(offset01); // replaces the phase that openAtPlayer chose
		AISetups::init_Guillotine(triangle, settings);
	}
}

void onTriangleWallStrip(EventType even, const Creator& me) {
	if (even != EventType::Event) return;
	const float shift = Generators(me).Float01_Quantized_Centered(Walls_1st, 3);
	const Vec2 radius = me.myStepper->GetPaddedRadius(0.2f);
	const Vec2 baseOffset{shift * radius.y, -radius.y};
	for (const int pairColumn : {-1, 0, 1}) {
		const float phase = Generators(me).Range01(Walls_2nd);
		createGuillotineTrianglePair(*me.myStepper, {pairColumn, 0}, 2 * radius.y, radius, baseOffset, phase);
	}
}

void onTriangleLooper_WithTurret(EventType even, const Creator& me) {
	if (even != EventType::Event) return;
	const float side = Generators(me).Float11(Walls_2nd);
	const bool isOnCeiling = Generators(me).Bool(Walls_1st, 50);
	const int turretCount = Generators(me).Range(Enemy_2nd, 0, 2);

	const Vec2 radius = me.myStepper->GetPaddedRadius(0.2f);
	const Vec2 basePos{side * radius.x, isOnCeiling ? radius.y : -radius.y};
	LevelObject& triangle = createWall_Triangle(*me.myStepper, radius.y, basePos, {0, 0},
												TriangleAngle::Angle_Horizontal, TriangleHoleSize::None);
	if (isOnCeiling) triangle.SetRotation_Roll(180);
	AISetups::init_Rotator_VH_FlipOnce(triangle,
									   AISetups::init_Rotator_VH_FlipOnce_S(me.myLogic->GetWallDifficulty(), true, 40));
	LevelCreator_Turret::createTurret_Attach_FlipSides(me, triangle, me.myLogic->GetEnemyDifficulty(), turretCount,
													   LevelCreator::AttachCenteringMode::TriangleCenter);
}

} // namespace Patterns
