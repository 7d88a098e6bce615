// The pages outside a run, over the real tunnel. `page-*-largest` has the largest values and every optional element.
#include "game/flow/LevelSetups.h"
#include "pictures/Pictures.h"
#include "support/GamePageStates.h"
#include "support/GamePages.h"
#include "ui/pages/GUI_Overlay.h"

namespace {
// A call may pass a whole chain of taps as `world`. The chain has run by the time the body starts,
// so the second of flight follows the last tap and the picture shows the page it led to.
void Shoot(SheetApp& app, GameWorld& world, std::string_view part = {}) {
	world.FlyFor(1);
	app.Save(part);
}

const PictureSheet menu("page-menu", [](SheetApp& app) {
	GameWorld world(app);
	// Taken before any player state is set, after nine seconds of flight: eight here and one in
	// Shoot.
	Shoot(app, world.FlyFor(8), "first");
	BecomeRegularPlayer(world);
	Shoot(app, world);
	const AllLinks links;
	const OfferedVideos videos(world);
	BecomeLargestPlayer(world);
	Shoot(app, world, "largest");
});

const PictureSheet levels("page-levels", [](SheetApp& app) {
	GameWorld world(app);
	BecomeRegularPlayer(world);
	Shoot(app, world.OpenLevel(LevelSetups::SalderrunLevelName));
	// Each round taps once more from where the last one stopped, so the part names have to follow
	// the order in which NextLevel goes through the levels.
	for (const char* part : {"art", "tutorial", "endless"}) Shoot(app, world.Tap("NextLevel"), part);
	BecomeLargestPlayer(world.Tap("Back"));
	Shoot(app, world.Tap("Start"), "largest");
});

const PictureSheet weapons("page-weapons", [](SheetApp& app) {
	GameWorld world(app);
	BecomeRegularPlayer(world);
	Shoot(app, world.Tap("Start").Tap("Continue"));
	Shoot(app, world.Tap("LeftHand/Next").Tap("RightHand/Next"), "locked");
	// Goes back over Continue and Start before the player changes, so the next line can open the
	// page afresh.
	BecomeLargestPlayer(world.Tap("Back").Tap("Back"));
	Shoot(app, world.Tap("Start").Tap("Continue").Tap("LeftHand/Next").Tap("RightHand/Next"), "largest");
});

const PictureSheet config("page-config", [](SheetApp& app) {
	GameWorld world(app);
	BecomeRegularPlayer(world);
	Shoot(app, world.Tap("MainMenu/Config"));
	Shoot(app, world.Tap("ControlsTab").Tap("FlipAimY"), "controls");
	Shoot(app, world.Tap("SocialTab"), "social");
	Shoot(app, world.Tap("MoreTab"), "more");
	// Created only after the pictures of the plain tabs, and still in scope for the two below.
	const AllLinks links;
	Shoot(app, world.Tap("SocialTab"), "social-links");
	Shoot(app, world.Tap("MoreTab"), "more-links");
});

const PictureSheet credits("page-credits", [](SheetApp& app) {
	GameWorld world(app);
	BecomeRegularPlayer(world);
	Shoot(app, world.Tap("MainMenu/Config").Tap("MoreTab").Tap("More/Credits").FlyFor(7));
});

const PictureSheet achievements("page-achievements", [](SheetApp& app) {
	GameWorld world(app);
	BecomeRegularPlayer(world);
	Shoot(app, world.Tap("MainMenu/Achievements"));
});

const PictureSheet popups("page-popup", [](SheetApp& app) {
	GameWorld world(app);
	BecomeRegularPlayer(world);
	GUI_Overlay::instance()->ShowDailyBonus(true);
	Shoot(app, world, "daily");
	world.Tap("Maybe");
	GUI_Overlay::TryShowAppRater();
	Shoot(app, world, "rating");
});
} // namespace
