// Each weapon as the player sees it, a row for each: idle (the missile: locked on), firing, hitting. The last row is
// enemy fire.
#include "engine/render/Graphics.h"
#include "game/flow/GameManager.h"
#include "game/level/objects/LevelObjectBase.h"
#include "game/player/Player.h"
#include "game/weapons/Projectiles.h"
#include "persistence/Player_Pellucor.h"
#include "pictures/ContactSheet.h"
#include "pictures/Pictures.h"
#include "support/GameShootingRange.h"

namespace {
struct WeaponRow {
	// Also the name under which the weapon is armed and its tutorial marked as seen, so it is more
	// than a label.
	std::string_view name;
	ShootingRange::Hand hand;
	int framesUntilVisible; // after the release
};
// Zero means that the shot is photographed right after the release, with no step in between.
constexpr WeaponRow ROWS[] = {{"pulser", ShootingRange::Left, 6},    {"laser", ShootingRange::Left, 0},
							  {"particles", ShootingRange::Left, 0}, {"rocket", ShootingRange::Right, 8},
							  {"missile", ShootingRange::Right, 10}, {"blast", ShootingRange::Right, 0}};

// Adds exactly three pictures, which fill one row of the sheet, and leaves the range empty for the
// next weapon.
void DrawWeapon(ShootingRange& range, ContactSheet& sheet, const WeaponRow& weapon) {
	const bool isLeft = weapon.hand == ShootingRange::Left;
	GameManager::Progress().SetWeaponTutorialSeen(weapon.name, true);
	range.Arm(isLeft ? weapon.name : "null", isLeft ? "null" : weapon.name);
	range.Place({-5, 2, 28}, 1000, "sentry");
	range.Place({5, -3, 34}, 1000, "turret");
	LevelObjectBase& target = range.Place({0, 0, 14}, 1000, "pyramid");
	const auto fire = [&] {
		// Refilled before each shot, so the second does not depend on what the first used up.
		Player::RefillWeaponsFromInGameCollectible();
		range.Press(weapon.hand);
		range.Release(weapon.hand);
	};
	range.Step(120);
	if (weapon.name == "missile") {
		// Held without a release, so the idle picture shows the lock; fire then lets go.
		range.Press(weapon.hand);
		range.Step(10);
	}
	sheet.Add(Graphics::Running()->Read());

	fire();
	range.Step(weapon.framesUntilVisible);
	sheet.Add(Graphics::Running()->Read());
	range.Step(120);

	// With one point of health left, the next hit destroys the target, and eight frames later the
	// picture shows the result.
	target.SetCurHealth(1);
	fire();
	range.SecondsUntil([&] { return !target.IsAlive(); });
	range.Step(8);
	sheet.Add(Graphics::Running()->Read());
	LevelObjectBase::ForceTerminateAllObjects();
}

void DrawEnemyFire(ShootingRange& range, ContactSheet& sheet) {
	range.Arm("pulser", "null");
	range.Step(60);
	const auto& turret = range.Place({5, -3, 25}, 1, "turret");
	// One step lets the turret settle its position before it is read below.
	range.Step();
	Projectiles::ShootPlayerWithLaser(turret.GetLastKnownPosition(LevelObjectBase::PositionType::EnemyWeaponCenter), 0);
	// The steps add up: the pictures show frames 30, 43 and 54 after the shot.
	for (const int frames : {30, 13, 11}) {
		range.Step(frames);
		sheet.Add(Graphics::Running()->Read());
	}
}
} // namespace

static const PictureSheet weapons("weapons", [](SheetApp& app) {
	GameWorld world(app);
	ShootingRange range(world);
	// Six weapons and the enemy's row make seven rows of three.
	ContactSheet sheet(3, int(std::size(ROWS)) + 1, 3);
	for (const WeaponRow& weapon : ROWS) DrawWeapon(range, sheet, weapon);
	DrawEnemyFire(range, sheet);
	app.Save(sheet.Picture());
});
