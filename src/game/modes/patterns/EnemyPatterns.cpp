#include "game/modes/patterns/EnemyPatterns.h"

#include "game/level/Placement.h"
#include "game/level/objects/LevelObject.h"
#include "game/modes/Logic_Base.h"

using LevelCreator_Turret::createAnyParentedEnemy;
using enum RandomGenerator;

namespace Patterns {

namespace {

Direction RandomWall(const Creator& me, RandomGenerator generator) {
	return Direction_Extensions::GetAnySideByIndex(Generators(me).Range(generator, 0, 3));
}

void createLaserPort(const Creator& me, bool moving) {
	const Direction wall = RandomWall(me, Walls_2nd);
	const float alongWall = Generators(me).Float01_Quantized_Centered(Enemy_1st, 8);
	const bool isClosed = Generators(me).Bool(Enemy_2nd, 50);

	const auto collisionGroup = Logic_Base::NewCollisionGroup();
	const auto structure = LevelObjectBase::NewStructure();
	LevelCreator_Structures::createLaserPorts(me, true, isClosed, wall, alongWall, moving);
	LevelCreator_Structures::createLaserPorts(me, false, isClosed, Direction_Extensions::Opposide(wall), alongWall,
											  moving);
}

} // namespace

void onLaserPort_PingPong(EventType even, const Creator& me) {
	if (even == EventType::Event) createLaserPort(me, true);
}

void onLaserPort_Lerp(EventType even, const Creator& me) {
	if (even == EventType::Event) createLaserPort(me, false);
}

void onMissilePyramidStrip(EventType even, const Creator& me) {
	if (even != EventType::Event) return;
	const Direction wall = RandomWall(me, Enemy_2nd);
	const int count = Generators(me).Range(Enemy_2nd, 1, 3);
	const int difficulty = me.myLogic->GetEnemyDifficulty();

	const auto structure = LevelObjectBase::NewStructure();
	for (int i = 0; i < count; i++) {
		const float firstShotDelay = Generators(me).Range(Enemy_2nd, 0.0f, 0.5f);
		LevelObject& pyramid = *createAnyParentedEnemy(me, "pyramid", wall, difficulty, firstShotDelay, nullptr, {});
		LevelCreator::SetupTunnelFacePosBySpacing(me, pyramid, wall, i, count);
	}
}

void onTarget_Practice(EventType even, const Creator& me) {
	if (even != EventType::Event) return;
	const Vec2 cell = RandomCell(me, Item_2nd, 2);
	LevelCreator_BonusItems::createTarget_Practice(*me.myStepper, cell.x, cell.y);
}

void onTowerStructure_WithTurret(EventType even, const Creator& me) {
	if (even != EventType::Event) return;
	const float alongWall = Generators(me).Float01_Quantized_Centered(Item_1st, 3);
	LevelObject& tower = LevelCreator_Structures::createStructure_Tower(*me.myStepper, Direction::ToUp, alongWall);
	createAnyParentedEnemy(me, "turret", Direction::ToUp, me.myLogic->GetWallDifficulty(), 0, &tower, {});
}

} // namespace Patterns
