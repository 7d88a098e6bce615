#include "extras/modes/patterns/TriangleDoors.h"

#include "game/level/Placement.h"
#include "game/level/ai/AISetups.h"
#include "game/level/objects/LevelObject.h"
#include "game/modes/Logic_Base.h"

using enum RandomGenerator;

namespace Patterns {

namespace {

// On the face towards the player, at the triangle's centroid.
void AttachButton(const Creator& me, LevelObject& door, int difficulty) {
	const OOBB_3D_Thin& box = door.GetMeshOOBB();
	LevelCreator_Turret::createAnyParentedEnemy(me, "button", Direction::ToBack, difficulty, 0, &door,
												{0, box.Bot() + 0.333f * box.Height(), 0});
}

// An upright door that opens downwards and an upside-down one that opens upwards.
void createTrianglePairDoor(const Creator& me, Int2 pairPos, float triangleSize, Vec2 tunnelDim, Vec2 baseOffset) {
	using Triangle = ShapeSetup_WallTriangle;
	for (const bool isFlipped : {false, true}) {
		const auto structure = LevelObjectBase::NewStructure();
		LevelObject& door = LevelCreator_Walls::createWall_Triangle(
			*me.myStepper, triangleSize, baseOffset, {2 * pairPos.x + isFlipped, pairPos.y},
			Triangle::TriangleAngle::Angle_Horizontal, Triangle::TriangleHoleSize::None);

		AICreationSettings settings =
			AISetups::init_OpenDoorWhenChildsDestroyed_S(0, Generators(me).Float01(Walls_2nd), isFlipped);
		settings.SetPosOpen(isFlipped ? 2 * tunnelDim.y : -2 * tunnelDim.y);
		AISetups::init_OpenDoorWhenChildsDestroyed(door, /*justMyChildrenOrCousin*/ true, /*debugFlipFlop*/ true,
												   settings);
		AttachButton(me, door, 0);
	}
}

// One door of the hexagon. Its tip points at the center, so it opens against its own up axis.
void createTriangleHexagonDoors(const Creator& me, int radialPart, float triangleSize, Vec2 baseOffset,
								int difficulty) {
	LevelObject& door =
		LevelCreator_Walls::createWall_FreeTriangle(*me.myStepper, triangleSize, baseOffset, radialPart);

	AICreationSettings settings =
		AISetups::init_OpenDoorWhenChildsDestroyed_S(difficulty, Generators(me).Float01(Walls_2nd), false);
	settings.SetPosOpen(-door.GetMeshOOBB().Height());
	settings.SetSpeed(1);
	settings.SetImLerperOrLocalOriented(false);
	AISetups::init_OpenDoorWhenChildsDestroyed(door, /*justMyChildrenOrCousin*/ false, /*debugFlipFlop*/ true,
											   settings);
	AttachButton(me, door, difficulty);
}

} // namespace

void onTriangleDoor(EventType even, const Creator& me) {
	if (even != EventType::Event) return;
	const float shift = Generators(me).Float01_Quantized_Centered(Walls_1st, 3);
	const Vec2 radius = me.myStepper->GetPaddedRadius(0.2f);
	for (const int pairColumn : {-1, 0, 1})
		createTrianglePairDoor(me, {pairColumn, 0}, 2 * radius.y, radius, {shift * radius.y, -radius.y});
}

void onTriangleHexagonDoor(EventType even, const Creator& me) {
	if (even != EventType::Event) return;
	Generators(me).Float01_Quantized_Centered(Walls_1st, 3); // unused, but keeps the seeded sequence in step
	const float size = 2 * me.myStepper->GetPaddedRadius(0.2f).y;

	const auto collisionGroup = Logic_Base::NewCollisionGroup();
	const auto structure = LevelObjectBase::NewStructure();
	for (int radialPart = 0; radialPart < 6; radialPart++)
		createTriangleHexagonDoors(me, radialPart, size, {0, 0}, me.myLogic->GetWallDifficulty());
}

} // namespace Patterns
