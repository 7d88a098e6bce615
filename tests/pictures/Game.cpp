// The game itself, as a player sees it.
#include "pictures/Pictures.h"
#include "support/GameWorld.h"

static const PictureSheet menu("menu", [](SheetApp& app) {
	GameWorld(app).FlyFor(6);
	app.Save();
});

static const PictureSheet art("art", [](SheetApp& app) {
	GameWorld world(app);
	world.Tap("ArtMode").WaitForPanel("zenhud").FlyFor(10);
	app.Save("10s");
	world.FlyFor(30);
	app.Save("40s");
});
