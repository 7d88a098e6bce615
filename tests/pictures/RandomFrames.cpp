// Random frames of long flights, for judging the lighting. Each is printed with statistics that reveal a dull or an
// overexposed frame.
#include "engine/base/Random.h"
#include "engine/render/Graphics.h"
#include "game/modes/Logic_Zen.h"
#include "pictures/ContactSheet.h"
#include "pictures/Pictures.h"
#include "support/GameWorld.h"

#include <algorithm>
#include <cstdio>

static void PrintStatistics(int moment, const Pixels& screen) {
	double gray = 0, white = 0, dark = 0, saturation = 0, lit = 0;
	for (const Color32 c : screen.colors) {
		const auto [low, high] = std::minmax({c.r, c.g, c.b});
		gray += 0.299 * c.r + 0.587 * c.g + 0.114 * c.b;
		// A pixel counts as white when even its lowest channel is above 200, and as dark when its
		// highest is below 48. Pure red is neither.
		white += low > 200;
		dark += high < 48;
		// Near-black pixels would distort the mean: (10, 0, 0) has a saturation of 1. Skipping
		// them also keeps `high` from being 0 in the division.
		if (high <= 60) continue;
		saturation += double(high - low) / high;
		++lit;
	}
	const double all = double(screen.colors.size());
	std::printf("%2d: mean gray %3.0f, white %4.1f %%, dark %3.0f %%, saturation %.2f\n", moment, gray / all,
				100 * white / all, 100 * dark / all, saturation / std::max(lit, 1.0));
}

static void SaveMoments(SheetApp& app, GameWorld& world, std::string_view part) {
	constexpr int COLUMNS = 4, ROWS = 4;
	ContactSheet sheet(COLUMNS, ROWS, 3);
	for (int moment = 0; moment < COLUMNS * ROWS; ++moment) {
		// Each picture goes on from the last, so the 16 moments cover between 192 and 800 s of one
		// flight.
		world.FlyFor(Random::Range(12.0f, 50.0f));
		const Pixels screen = Graphics::Running()->Read();
		PrintStatistics(moment, screen);
		sheet.Add(screen);
	}
	app.Save(sheet.Picture(), part);
}

static const PictureSheet moments("moments", [](SheetApp& app) {
	GameWorld world(app);
	SaveMoments(app, world, "menu");
	world.StartArtMode();
	SaveMoments(app, world, "art");
	// A static setting, made last so that the two sheets before it are drawn without it.
	Logic_Zen::SetUserTurnRate(1);
	SaveMoments(app, world, "art-turns");
});
