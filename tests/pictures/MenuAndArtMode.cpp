// The main menu, art mode and the transitions between them.
#include "engine/render/Graphics.h"
#include "pictures/ContactSheet.h"
#include "pictures/Pictures.h"
#include "support/GameWorld.h"

static const PictureSheet menu("menu", [](SheetApp& app) {
	GameWorld(app).FlyFor(6);
	app.Save();
});

static void DrawArtMode(SheetApp& app, float seconds) {
	GameWorld(app).StartArtMode().FlyFor(seconds);
	app.Save();
}
static const PictureSheet art10s("art-10s", [](SheetApp& app) { DrawArtMode(app, 10); });
static const PictureSheet art40s("art-40s", [](SheetApp& app) { DrawArtMode(app, 40); });

// A row for each transition: into art mode, hiding its bar, back to the menu.
static const PictureSheet fades("fades", [](SheetApp& app) {
	constexpr int COLUMNS = 6;
	GameWorld world(app);
	ContactSheet sheet(COLUMNS, 3, 4);
	const auto addRow = [&] {
		for (int i = 0; i < COLUMNS; i++) {
			sheet.Add(Graphics::Running()->Read());
			world.FlyFor(0.07f);
		}
	};
	world.FlyFor(2).StartArtMode();
	addRow();
	world.Tap("Toggle");
	addRow();
	world.Tap("Exit").WaitForPanel("mainmenu");
	addRow();
	app.Save(sheet.Picture());
});
