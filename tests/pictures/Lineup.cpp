// Every kind of object that the levels use, placed and coloured as they do it, seen from 60, 25 and 8 metres.
#include "game/level/Placement.h"
#include "game/level/objects/LevelObject.h"
#include "game/modes/Logic_Base.h"
#include "game/player/Player.h"
#include "pictures/Pictures.h"
#include "support/GameWorld.h"

namespace {
using LevelCreator::Creator;
using EventType = LevelCreator::LevelStepper::EventType;

void PlaceLineup(EventType event, const Creator& me) {
	if (event != EventType::Event) return;
	const LevelCreator::LevelStepper& stepper = *me.myStepper;

	float x = 0.27f;
	for (const char* item : {"credit", "shield", "shieldincrease", "recharge", "slowdown", "speedup"}) {
		LevelCreator_BonusItems::createBonus_Item(stepper, item, x, 0.5f);
		x += 0.13f;
	}
	LevelCreator_BonusItems::createTarget_Practice(stepper, 0.4f, 0.75f);
	LevelCreator_Turret::createAnyParentedEnemy(me, "pyramid", Direction::ToDown, 0, 0, nullptr, {});

	LevelObject& bar = LevelCreator_InfiniteWalls::createWall_VH(stepper, true, 3, 0.1f);
	LevelCreator_Turret::createTurret_Attach2Surface_WideStrip(me, bar, Direction::ToBack, 0, 3);
	LevelObject& plate = LevelCreator_Walls::createWall_Hexagon(stepper, {2.77f, 2.13f}, {4, 4}, {});
	LevelCreator_Turret::createAnyParentedEnemy(me, "button", Direction::ToBack, 0, 0, &plate, {});

	const auto ports = LevelObjectBase::NewStructure();
	LevelCreator_Structures::createLaserPorts(me, true, false, Direction::ToLeft, 0.25f, false);
	LevelCreator_Structures::createLaserPorts(me, false, false, Direction::ToRight, 0.25f, false);
}

const PictureSheet lineup("lineup", [](SheetApp& app) {
	GameWorld(app).StartArtMode().FlyFor(8);
	const auto logic = std::make_shared<Logic_Base>();
	Player::setSpeedByDuration(20, 0);
	LevelCreator::newSimple(PlaceLineup, Creator::NewSingle(logic.get(), 1));
	for (const int meters : {60, 25, 8}) {
		app.StepUntil([meters] {
			const auto& roots = LevelObjectBase::activeMoverItems();
			return !roots.empty() && roots[0]->GetMeterDistance2Player(LevelObjectBase::FailValue::Million) <= meters;
		});
		app.Save(std::to_string(meters) + "m");
	}
});
}
