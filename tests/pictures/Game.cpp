// The game itself, as a player sees it.
#include "pictures/Pictures.h"
#include "support/GameWorld.h"

static const PictureSheet menu("menu", [](SheetApp& app) {
	GameWorld::Start(app);
	app.Step(60 * 6);
	app.Save();
});
