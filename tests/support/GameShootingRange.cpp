#include "support/GameShootingRange.h"

#include "engine/input/InputFeed.h"
#include "game/flow/GameManager.h"
#include "game/flow/LevelSetups.h"
#include "game/level/objects/LevelObject.h"
#include "game/modes/Logic.h"
#include "game/player/Player.h"
#include "game/weapons/PlayerWeaponSetups.h"
#include "shapes/MeshSettings.h"
#include "ui/hud/GUI_GameHUD.h"
#include "ui/hud/HUDController.h"
#include "visuals/catalog/VisualSettings.h"

#include <gtest/gtest.h>

ShootingRange::ShootingRange(GameWorld& world) : world_(world) {
	GameManager::setupNewGame2AllPanelsControls(LevelSetups::SalderrunLevelName, 0, 0);
	world.WaitForPanel("gamehud").FlyFor(1);
	Player::setSpeedByDuration(0, 0);
	LevelObjectBase::ForceTerminateAllObjects();
	Step(2);
}

ShootingRange::~ShootingRange() {
	Release(Left);
	Release(Right);
}

void ShootingRange::Arm(std::string_view left, std::string_view right, int level) {
	Player::ForceKillAllWeaponEffects();
	for (const std::string_view name : {left, right}) PlayerWeaponSetups::GetSetup(name).SetRawWeaponLevel(level);
	Player::SetupWeapons(left, right);
	HUDController::SetHackZenModeEnabled(true); // for one update, which hides the former weapons' crosshairs
	HUDController::UpdateCrosshair({}, {});
	HUDController::Reset4NewGame();
	GUI_GameHUD::instance()->RestoreVisibility(); // recharges the weapons and fits the power bars to them
}

LevelObjectBase& ShootingRange::Place(Vec3 offset, int health, std::string_view name) {
	LevelObject& object = *LevelObjectBase::CreateStaticItem(name, *Logic::CurrentLogic()->logic, {}, {});
	object.SetCurHealth(health);
	const Vec3 wanted = Player::Position() + Player::Orientation() * offset;
	object.SetFreeTransform(wanted, Player::Orientation());
	object.setupFinished_Automated();
	const Vec3 target = object.GetLastKnownPosition(LevelObjectBase::PositionType::EnemyTargetLockingCenter);
	object.SetFreeTransform(wanted + (wanted - target), Player::Orientation());
	return object;
}

void ShootingRange::SetButton(Hand hand, bool down) {
	InputFeed::MouseButton(hand == Left ? InputFeed::Button::Left : InputFeed::Button::Right, down);
	Step();
}

float ShootingRange::SecondsUntil(const std::function<bool()>& holds) {
	constexpr int MAX_FRAMES = 15 * 60;
	int frames = 0;
	for (; frames < MAX_FRAMES && !holds(); ++frames) Step();
	EXPECT_LT(frames, MAX_FRAMES) << "timed out";
	return float(frames) / 60;
}
