// The first seconds of the game: a strip of frames from the start to the menu, and two of them at full size.
#include "engine/render/Graphics.h"
#include "engine/resources/Scenes.h"
#include "pictures/ContactSheet.h"
#include "pictures/Pictures.h"

static const PictureSheet intro("intro", [](SheetApp& app) {
	constexpr int COLUMNS = 5, ROWS = 6, FRAMES_APART = 10, FRAMES_OF_STREAKS = 55;
	ContactSheet sheet(COLUMNS, ROWS, 5);
	Scenes::Load("First", false);
	int streakFrames = 0;
	for (int frame = 0; frame < COLUMNS * ROWS * FRAMES_APART; frame++) {
		app.Step();
		if (frame % FRAMES_APART == 0) sheet.Add(Graphics::Running()->Read());
		if (Scenes::IsLoaded("VireZazivuzi")) streakFrames++;
		if (frame == 66) app.Save("typing");
		if (streakFrames == FRAMES_OF_STREAKS) app.Save("streaks");
	}
	app.Save(sheet.Picture());
});
