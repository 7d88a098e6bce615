// The README's screenshots. docs/ holds them as JPEG: convert readme-NAME.png -quality 88 docs/NAME.jpg
#include "engine/render/Graphics.h"
#include "game/flow/GameManager.h"
#include "game/flow/LevelSetups.h"
#include "persistence/Player_Pellucor.h"
#include "pictures/ContactSheet.h"
#include "pictures/Pictures.h"
#include "support/GameStageRun.h"
#include "support/GameWorld.h"

using namespace LevelSetups;

namespace {
void DrawMoment(SheetApp& app, const StagePlan& plan, float seconds) {
	const GameWorld world(app);
	// Has to come before the run is built, and covers just the two weapons of this plan.
	for (const std::string_view weapon : {plan.leftWeapon, plan.rightWeapon}) // hides the hints for new players
		GameManager::Progress().SetWeaponTutorialSeen(weapon, true);
	StageRun run(app, plan);
	run.FlyFor(seconds);
	// A sheet with a single cell, used only to shrink the frame.
	ContactSheet halfSize(1, 1, 2);
	halfSize.Add(Graphics::Running()->Read());
	app.Save(halfSize.Picture());
}

const PictureSheet salder("readme-salder",
						  [](SheetApp& app) { DrawMoment(app, {.level = SalderrunLevelName, .stage = 7}, 16.93f); });
const PictureSheet boss("readme-boss", [](SheetApp& app) {
	// The picture depends on level, stage, seed and seconds together, so a change to one of them
	// calls for a new look at the others.
	DrawMoment(app, {.level = SalderrunLevelName, .stage = 19, .seed = 2}, 31.0f);
});
const PictureSheet vurivaru("readme-vurivaru",
							[](SheetApp& app) { DrawMoment(app, {.level = ThrillerLevelName, .seed = 1}, 60.0f); });
} // namespace
