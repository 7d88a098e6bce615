// The same moments at the resolutions of a 4K screen and of the window on a 1366 x 768 screen.
#include "engine/platform/AppWindow.h"
#include "engine/render/Graphics.h"
#include "game/flow/LevelSetups.h"
#include "pictures/Pictures.h"
#include "support/GameStageRun.h"
#include "support/GameWorld.h"

namespace {
void DrawAt(SheetApp& app, Int2 size) {
	Graphics::Running()->SetResolution(size);
	GameWorld world(app);
	world.OpenLevel(LevelSetups::SalderrunLevelName).Tap("LevelSelection/Continue").FlyFor(2);
	app.Save("page");
	world.ReturnToMenu();
	StageRun run(app, {.level = LevelSetups::SalderrunLevelName, .stage = 12});
	run.FlyFor(8);
	app.Save("flight");
}

const PictureSheet large("size-large", [](SheetApp& app) { DrawAt(app, {3840, 2160}); });
const PictureSheet small("size-small", [](SheetApp& app) { DrawAt(app, AppWindow::SizeFor({1366, 768})); });
} // namespace
