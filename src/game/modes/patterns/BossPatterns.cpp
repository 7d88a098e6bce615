#include "game/modes/patterns/BossPatterns.h"

#include "game/level/Placement.h"
#include "game/level/ai/AISetups.h"
#include "game/level/objects/LevelObject.h"
#include "game/modes/Logic_Base.h"

#include <cmath>

using enum RandomGenerator;

namespace Patterns {

// --- Goal and block

void onBoss_Goal(EventType even, const Creator& me) {
	me.myLogic->onBossArrivalHelper(even, me, 0);
	me.myLogic->TriggerEventID(me.eventID, Logic_Base::EventState::EventFinished);
}

// The bar has to belong to the turrets' structure, or the kill event would find no live children and fire at once.
static void PlaceArmedBar(const Creator& me, bool isVertical, float width, float tunnelLerp, int turretCount) {
	const auto structure = LevelObjectBase::NewStructure();
	LevelObject& wall = LevelCreator_InfiniteWalls::createWall_VH(*me.myStepper, isVertical, width, tunnelLerp);
	LevelCreator_Turret::createTurret_Attach2Surface_WideStrip(me, wall, Direction::ToPlayer,
															   me.myLogic->GetEnemyDifficulty(), turretCount);
	AICreationSettings settings = AICreationSettings::empty();
	settings.EventID = me.eventID;
	AISetups::init_OpenDoorWhenChildsDestroyedOrMe(wall, settings);
}

void onBoss_Block1(EventType even, const Creator& me) {
	me.myLogic->onBossArrivalHelper(even, me, 0);
	if (even != EventType::Event) return;
	const float tunnelLerp = Generators(me).Float01_Quantized(Boss_Attack_1, 5);
	const int turretCount = Generators(me).Range(Boss_Move_1, 1, 3);
	Generators(me).StoreFloatRange(Enemy_2nd, 0, 0.5f, turretCount); // unused; keeps the seeded sequence in step
	const bool isVertical = Generators(me).Bool(Walls_1st, 50);
	PlaceArmedBar(me, isVertical, 4, tunnelLerp, turretCount);
}

void onBoss_test_level2(EventType even, const Creator& me) {
	me.myLogic->onBossArrivalHelper(even, me, 0);
	if (even == EventType::Event) PlaceArmedBar(me, false, 2, Generators(me).Float01_Quantized(Walls_1st, 5), 3);
}

// --- Doors

// A door as tall as the tunnel. Those in odd columns hang upside down and open upwards.
static LevelObject& PlaceDoor(const Creator& me, int column) {
	using Triangle = ShapeSetup_WallTriangle;
	const float radiusY = me.myStepper->GetPaddedRadius(0.2f).y;
	LevelObject& door = LevelCreator_Walls::createWall_Triangle(*me.myStepper, 2 * radiusY, {0, -radiusY}, {column, 0},
																Triangle::TriangleAngle::Angle_Horizontal,
																Triangle::TriangleHoleSize::None);
	// Center the row of six. On the plain grid the last door's button would be out of the crosshair's reach.
	door.SetPosU(door.GetPosUV().x - door.GetMeshOOBB().Width() / 4);

	const bool isFlipped = column % 2 != 0;
	AICreationSettings settings = AISetups::init_OpenDoorWhenChildsDestroyed_S(
		me.myLogic->GetWallDifficulty(), Generators(me).Float01(Walls_2nd), isFlipped);
	settings.EventID = me.eventID;
	settings.SetPosOpen(isFlipped ? 2 * radiusY : -2 * radiusY);
	AISetups::init_OpenDoorWhenChildsDestroyed(door, /*justMyChildrenOrCousin*/ false, /*debugFlipFlop*/ true,
											   settings);
	return door;
}

// A pair of doors. If both get a button, one faces the player and the other faces away.
static void createTriangleBlastDoors(const Creator& me, int pairColumn) {
	constexpr float MEAN_ENEMY_BLASTDOORS_DIFFICULTY = 10;
	constexpr Direction flipSides[] = {Direction::ToBack, Direction::ToForward};
	const float buttonChance = Lerp(20.0f, 90.0f, me.myLogic->CalcWallDifficultyLerp(MEAN_ENEMY_BLASTDOORS_DIFFICULTY));
	const int maxButtons = Generators(me).Range(Enemy_1st, 1, 4);
	const int faceShift = Generators(me).Range(Enemy_2nd, 0, 1);

	for (int i = 0; i < 2; i++) {
		LevelObject& door = PlaceDoor(me, 2 * pairColumn + i);
		const bool drewButton = Generators(me).Probability(Enemy_2nd, buttonChance);
		if (!drewButton || i >= maxButtons) continue;
		const OOBB_3D_Thin& box = door.GetMeshOOBB();
		const Vec3 centroid{0, box.Bot() + 0.333f * box.Height(), 0};
		LevelCreator_Turret::createAnyParentedEnemy(me, "button", flipSides[(faceShift + i) % 2],
													me.myLogic->GetEnemyDifficulty(), 0, &door, centroid);
	}
}

void onTriangleBlastDoor(EventType even, const Creator& me) {
	if (even != EventType::Event) return;
	const auto structure = LevelObjectBase::NewStructure();
	for (const int pairColumn : {-1, 0, 1}) createTriangleBlastDoors(me, pairColumn);
}

void onBoss_Door1(EventType even, const Creator& me) {
	me.myLogic->onBossArrivalHelper(even, me, 14);
	onTriangleBlastDoor(even, me);
}

// --- Hexagons

static float HexagonDifficulty(const Creator& me) { return me.myLogic->CalcWallDifficultyLerp(50); }

// The plates roll over one after another, in a wave across the grid.
static void AnimatePlate(const Creator& me, LevelObject& plate, Int2 cell) {
	const float secondsPerCycle = Lerp(30.0f, 18.0f, HexagonDifficulty(me));
	AICreationSettings settings =
		AISetups::init_RollerBar_VH_Looping_S(0, false, secondsPerCycle, Generators(me).Float01(Walls_2nd));
	settings.SetImConstantSpeedOrPlayerDistance(true);
	settings.SetFlipTimeRange(0.02f);
	settings.SetOffsetZNormalized01(0.7f * float(cell.x) + 0.3f * float(cell.y));
	settings.EventID = me.eventID;
	AISetups::init_RollerBar_VH_Looping(plate, settings);
	AISetups::init_Bounce(plate, settings);
	AISetups::init_BossKillEvent(plate, settings);
}

// Only the 21 central plates can be armed. The center one always is, so there is always something to destroy.
static int RandomTurretCount(const Creator& me, Int2 cell) {
	if (std::abs(cell.x) > 1 || std::abs(cell.y) > 3) return 0;
	const bool isArmed = Generators(me).Probability(Enemy_1st, Lerp(2.0f, 80.0f, HexagonDifficulty(me)));
	const int drawn = isArmed ? Generators(me).Range(Enemy_2nd, 1, 2) : 0;
	if (cell.x != 0 || cell.y != 0) return drawn;
	return me.myLogic->GetWallDifficulty() < 6 ? 1 : 2;
}

void onHexagonWallArray(EventType even, const Creator& me) {
	if (even != EventType::Event) return;
	const Vec2 basePos{Generators(me).Float01_Quantized_Centered(Walls_1st, 3), 0};
	const float unit = me.myStepper->GetPaddedRadius(0.4f).y / 3;
	const Vec2 hexagonSize{1.3f * unit, unit};

	const auto collisionGroup = Logic_Base::NewCollisionGroup();
	const auto structure = LevelObjectBase::NewStructure();
	for (int row = -5; row <= 5; row++) {
		for (int column = -3; column <= 3; column++) {
			const Int2 cell{column, row};
			LevelObject& plate = LevelCreator_Walls::createWall_Hexagon(*me.myStepper, hexagonSize, basePos, cell);
			AnimatePlate(me, plate, cell);
			LevelCreator_Turret::createTurret_Attach_FlipSides(me, plate, me.myLogic->GetEnemyDifficulty(),
															   RandomTurretCount(me, cell),
															   LevelCreator::AttachCenteringMode::OOBBCenter);
		}
	}
}

void onBoss_HexagonWall1(EventType even, const Creator& me) {
	me.myLogic->onBossArrivalHelper(even, me, 13);
	onHexagonWallArray(even, me);
}

} // namespace Patterns
