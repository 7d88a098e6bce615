// The whole program from its first scene on, as a player sees it.
#include "Pictures.h"

#include "engine/resources/Scenes.h"
#include "game/flow/GameManager.h"

static void Boot(SheetApp& app, float seconds) {
	app.ExpectError("Level has INVALID Logic name");
	Scenes::Load("First", false);
	app.Step(int(seconds * 60));
}

static const PictureSheet menu("menu", [](SheetApp& app) {
	Boot(app, 8);
	app.Save();
});

static void FlyInArtMode(SheetApp& app, float seconds) {
	Boot(app, 8);
	GameManager::StartZenmode();
	app.Step(int(seconds * 60));
	app.Save();
}
static const PictureSheet art10("art-10s", [](SheetApp& app) { FlyInArtMode(app, 10); });
static const PictureSheet art40("art-40s", [](SheetApp& app) { FlyInArtMode(app, 40); });
