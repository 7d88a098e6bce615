// Every kind of object that the levels use, placed and colored as they do it, seen from 60, 25 and 8 meters.
#include "game/level/Placement.h"
#include "game/level/objects/LevelObject.h"
#include "game/modes/Logic_Base.h"
#include "game/player/Player.h"
#include "pictures/Pictures.h"
#include "support/GameStageRun.h"
#include "support/GameWorld.h"

namespace {
using LevelCreator::Creator;
using EventType = LevelCreator::LevelStepper::EventType;

void PlaceLineup(EventType event, const Creator& me) {
	if (event != EventType::Event_Series_Start) return;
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
	LevelObject& armedPlate = LevelCreator_Walls::createWall_Hexagon(stepper, {2.77f, 2.13f}, {4.5f, -5}, {});
	LevelCreator_Turret::createTurret_Attach_FlipSides(me, armedPlate, 0, 1,
													   LevelCreator::AttachCenteringMode::OOBBCenter);

	const auto ports = LevelObjectBase::NewStructure();
	LevelCreator_Structures::createLaserPorts(me, true, false, Direction::ToLeft, 0.3f, false);
	LevelCreator_Structures::createLaserPorts(me, false, false, Direction::ToRight, 0.3f, false);
}

// The ship stops in the level's own tunnel, and the line-up is moved towards it.
void DrawLineup(SheetApp& app, std::string_view level) {
	GameWorld world(app);
	StageRun(app, {.level = level}).FlyFor(8);
	Player::setSpeedByDuration(0, 0);
	LevelObjectBase::ForceTerminateAllObjects();
	const auto logic = std::make_shared<Logic_Base>();
	LevelCreator::newSimple(PlaceLineup, Creator::NewSingle(logic.get(), 1)).Recycle();

	// Timed so that the spinning items face the camera, and the turrets charge but have not fired yet.
	for (const auto& [meters, frames] : {std::pair(60, 45), {25, 14}, {8, 8}}) {
		for (const LevelObjectBase* root : LevelObjectBase::activeMoverItems()) {
			Lerper* const lerper = root->PathLerper();
			if (lerper) lerper->StepAndCreateMore(float(meters) - lerper->Distance2Player());
		}
		app.Step(frames);
		app.Save(std::to_string(meters) + "m");
	}
}

const PictureSheet salder("lineup", [](SheetApp& app) { DrawLineup(app, "level_salderrun"); });
const PictureSheet vurivaru("lineup-endless", [](SheetApp& app) { DrawLineup(app, "level_thriller"); });
} // namespace
