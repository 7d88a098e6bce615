#include "game/modes/patterns/WallPatterns.h"

#include "game/level/Placement.h"
#include "game/level/ai/AISetups.h"
#include "game/level/objects/LevelObject.h"
#include "game/modes/Logic_Base.h"

using enum RandomGenerator;

namespace Patterns {

namespace {

// Reaches 1 at wall difficulty 5.
float WallFraction(const Creator& me) { return me.myLogic->GetWallDifficultyLerp_OBSOLETE(); }

struct Bar {
	bool isVertical;
	float width;
};

Bar RandomBar(const Creator& me) {
	const bool isVertical = Generators(me).Bool(Walls_2nd, 50);
	return {isVertical, calcNiceWallWidth(isVertical, me)};
}

LevelObject& PlaceBar(const Creator& me, Bar bar, float tunnelLerp) {
	LevelObject& wall = LevelCreator_InfiniteWalls::createWall_VH(*me.myStepper, bar.isVertical, bar.width, tunnelLerp);
	wall.IsClampedToTunnel_BROKEN4NonWalls = true;
	return wall;
}

void PlaceRollerWithTurrets(const Creator& me, decltype(LevelCreator_Walls::createRoller_Bar_VH)& createRoller) {
	constexpr float WIDTH = 2;
	const float tunnelLerp = Generators(me).Float01_Quantized_Centered(Item_1st, 3);
	const bool isVertical = Generators(me).Bool(Item_2nd, 50);
	LevelObject& roller = createRoller(*me.myStepper, isVertical, WIDTH, me.myLogic->GetWallDifficulty(), tunnelLerp);

	const auto structure = LevelObjectBase::NewStructure();
	const int turretCount = Generators(me).Range(Enemy_2nd, 0, me.TurretMaxCount());
	LevelCreator_Turret::createTurret_Attach2Surface_WideStrip(me, roller, Direction::ToPlayer,
															   me.myLogic->GetEnemyDifficulty(), turretCount);
}

} // namespace

float calcNiceWallWidth(bool vertOrHorizMovement, const Creator& me) {
	const Vec2 radius = me.myStepper->CurTunnelRadius();
	const float maxWidth = (vertOrHorizMovement ? radius.x : radius.y) * Lerp(0.3f, 0.8f, WallFraction(me));
	return Generators(me).RangeQuantizedFitted(Walls_2nd, 1, std::max(maxWidth, 3.0f), 1);
}

void onWall_SimpleSquare_Lerp(EventType even, const Creator& me) {
	if (even != EventType::Event) return;
	Bar bar = RandomBar(me);
	bar.width = std::max(bar.width, 4.0f);
	PlaceBar(me, bar, me.myStepper->CurrentEventLerp() + me.positionOffset01);
}

void onWall_SimpleSquare_LerpInv(EventType even, const Creator& me) { onWall_SimpleSquare_Lerp(even, me); }

void onWall_SimpleSquare_PingPong(EventType even, const Creator& me) {
	if (even != EventType::Event) return;
	const bool appears = Generators(me).Probability(Walls_1st, Lerp(80.0f, 98.0f, WallFraction(me)));
	const Bar bar = RandomBar(me);
	if (!appears) return;

	LevelObject& wall = PlaceBar(me, bar, me.myStepper->CurrentEventLerp());
	wall.SetPosUV(0, 0);
	const bool movesVertically = !bar.isVertical;
	const float frequency = Lerp(1.0f, 3.0f, WallFraction(me));
	AISetups::init_VH_PingPong(
		wall, AISetups::init_VH_PingPong_S(0, {-1, 1}, movesVertically, frequency, me.positionOffset01));
}

void onRandomWall(EventType even, const Creator& me) {
	if (even != EventType::Event) return;
	const float tunnelLerp = Generators(me).Float01_Quantized(Walls_1st, 5);
	PlaceBar(me, RandomBar(me), tunnelLerp);
}

void onWall_RollerPlate(EventType even, const Creator& me) {
	if (even != EventType::Event) return;
	const Vec2 cell = RandomCell(me, Walls_1st, 4);
	const float rotationOffset = Generators(me).Float01(Walls_2nd);
	const bool isVertical = Generators(me).Bool(Walls_2nd, 50);
	LevelCreator_Walls::createRoller_Plate(*me.myStepper, isVertical, rotationOffset, cell.x, cell.y);
}

void onWall_BarRoller_WithTurrets(EventType even, const Creator& me) {
	if (even == EventType::Event) PlaceRollerWithTurrets(me, LevelCreator_Walls::createRoller_Bar_VH);
}

void onWall_RollerBlock_WithTurrets(EventType even, const Creator& me) {
	if (even == EventType::Event) PlaceRollerWithTurrets(me, LevelCreator_Walls::createRoller_Block_VH);
}

} // namespace Patterns
