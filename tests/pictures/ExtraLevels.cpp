// The level items, patterns and modes that none of the game's levels uses.
#include "engine/render/Graphics.h"
#include "extras/level/Item_DemoBall.h"
#include "extras/level/Item_Mine.h"
#include "extras/level/LaserItems.h"
#include "extras/modes/patterns/TriangleDoors.h"
#include "extras/modes/patterns/TriangleWalls.h"
#include "game/flow/GameManager.h"
#include "game/modes/Logic_Base.h"
#include "game/player/Player.h"
#include "persistence/Player_Pellucor.h"
#include "pictures/ContactSheet.h"
#include "pictures/Pictures.h"
#include "support/GameExtraLevels.h"
#include "support/GameShootingRange.h"
#include "support/GameStageRun.h"
#include "support/GameWorld.h"

namespace {

using ClippingMode = VolumeLaser::ClippingMode;

void HideWeaponHints() {
	for (const std::string_view weapon : {"laser", "rocket"})
		GameManager::Progress().SetWeaponTutorialSeen(weapon, true);
}

// Moves every root along the tunnel, towards the ship.
void BringCloser(float meters) {
	for (const LevelObjectBase* root : LevelObjectBase::activeMoverItems()) {
		for (Locator* locator : root->GetMover()->Locators()) {
			if (locator->lerper)
				locator->lerper->StepAndCreateMore(-meters);
			else
				locator->freePos -= locator->freeOrientation * Vec3::Forward * meters;
		}
	}
}

// Stops the ship in the empty tunnel of a level that has been running for a while.
void StopInTunnel(GameWorld& world) {
	HideWeaponHints();
	const ShootingRange range(world);
	Player::setSpeedByDuration(40, 0);
	Logic::KillCurrentGameObjectsInstantly();
	for (int frame = 0; frame < 180; frame++) {
		LevelObjectBase::ForceTerminateAllObjects();
		world.Engine().Step();
	}
	Player::setSpeedByDuration(0, 0);
	LevelObjectBase::ForceTerminateAllObjects();
}

// Row by row: debug laser, static laser, laser wall; volume laser, a bundle of nine, ball; mine.
void DrawItems(SheetApp& app) {
	GameWorld world(app);
	StopInTunnel(world);
	ContactSheet sheet(3, 3, 3);
	const auto shoot = [&](float metersCloser) {
		BringCloser(metersCloser);
		app.Step(90);
		sheet.Add(Graphics::Running()->Read());
		LevelObjectBase::ForceTerminateAllObjects();
	};

	Item_DebugLaser::CreateWall();
	shoot(-8);
	Item_LaserStatic::CreateWall();
	shoot(80);
	Item_LaserWall::CreateWall();
	shoot(75);
	Item_VolumeLaser::CreateLaserVolume(ClippingMode::ClipAll);
	shoot(80);
	for (int i = 0; i < 9; i++) Item_VolumeLaser::CreateLaserVolume(ClippingMode::ClipAll).debugNewPos(i, 3);
	shoot(70);
	Item_DemoBall::CreateBall();
	shoot(86);
	Item_Mine& mine = Item_Mine::CreateMine();
	mine.SetFreeTransform(Player::Position() + Player::Orientation() * Vec3{1.5f, 0, 6}, Player::Orientation());
	shoot(0);
	mine.Recycle();
	app.Save(sheet.Picture());
}

// One row per pattern: the two kinds of door shut, opening and open, then the teeth and the loopers on their way in.
void DrawPatterns(SheetApp& app) {
	GameWorld world(app);
	StopInTunnel(world);
	ContactSheet sheet(3, 4, 3);
	const auto shootAfter = [&](int frames) {
		app.Step(frames);
		sheet.Add(Graphics::Running()->Read());
	};
	const auto place = [](Patterns::Pattern pattern, int count) {
		LevelObjectBase::ForceTerminateAllObjects();
		const auto creator = LevelCreator::Creator::NewSingle(Logic::CurrentLogic()->logic.get(), 1);
		LevelCreator::LevelStepper& series = LevelCreator::newSimple(pattern, creator);
		for (int i = 0; i < count; i++) pattern(Patterns::EventType::Event, series.creatorSettings);
		series.Recycle();
	};

	for (const auto& [pattern, frames] :
		 {std::pair(&Patterns::onTriangleDoor, 7), {Patterns::onTriangleHexagonDoor, 25}}) {
		place(pattern, 1);
		BringCloser(72);
		shootAfter(10);
		for (LevelObjectBase* door : LevelObjectBase::activeMoverItems())
			door->childObjs[0]->CauseDamage(DamageType::Laser, LevelObjectBase::MAX_ALWAYS_KILL_DAMAGE);
		shootAfter(frames);
		shootAfter(40);
	}
	place(Patterns::onTriangleWallStrip, 1);
	for (const float meters : {62.0f, 9.0f, 9.0f}) {
		BringCloser(meters);
		shootAfter(2);
	}
	place(Patterns::onTriangleLooper_WithTurret, 7);
	for (const float meters : {47.0f, 8.0f, 25.0f}) {
		BringCloser(meters);
		shootAfter(70); // once the lock-on markers are gone
	}
	app.Save(sheet.Picture());
}

// Each mode in flight, in the order of EXTRA_MODES.
void DrawModes(SheetApp& app) {
	const GameWorld world(WithExtraLevels(app));
	HideWeaponHints();
	ContactSheet sheet(3, 3, 3);
	for (const std::string_view mode : EXTRA_MODES) {
		StageRun run(app, {.level = mode, .stage = 12});
		run.FlyFor(6);
		run.FlyUntil([] {
			const auto& roots = LevelObjectBase::activeMoverItems();
			return !roots.empty() && MetersAhead(*roots.front()) > 8 && MetersAhead(*roots.front()) < 20;
		});
		sheet.Add(Graphics::Running()->Read());
		GameManager::ExitGameDuringPlay();
		run.Finish();
	}
	app.Save(sheet.Picture());
}

const PictureSheet items("extra-items", DrawItems);
const PictureSheet patterns("extra-triangles", DrawPatterns);
const PictureSheet modes("extra-modes", DrawModes);

} // namespace
