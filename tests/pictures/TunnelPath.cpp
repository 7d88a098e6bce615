// The tunnel's path from above and from the side, and frames across a join of two bits and over several minutes.
#include "engine/render/Graphics.h"
#include "game/modes/Logic_Zen.h"
#include "game/player/Player.h"
#include "game/rims/VisualSetup.h"
#include "game/tunnel/World.h"
#include "game/tunnel/WorldBit.h"
#include "game/tunnel/WorldCreator.h"
#include "pictures/ContactSheet.h"
#include "pictures/Pictures.h"
#include "support/GameWorld.h"

#include <algorithm>
#include <functional>

static void StartArtMode(SheetApp& app, float turns) {
	GameWorld(app).StartArtMode().FlyFor(10);
	Logic_Zen::SetUserTurnRate(turns);
}

static const Lerper& PlayerLerper() { return *WorldCreator::world()->PlayerLerper(); }

// Plots a dot for each point, scaled to fit its area of the image.
static void Plot(Pixels& picture, int bottom, int height, std::span<const Vec2> points, std::span<const int> bits) {
	Vec2 min = points[0], max = points[0];
	for (const Vec2 p : points) {
		min = {std::min(min.x, p.x), std::min(min.y, p.y)};
		max = {std::max(max.x, p.x), std::max(max.y, p.y)};
	}
	const float scale =
		std::min(float(picture.width - 40) / (max.x - min.x + 1), float(height - 40) / (max.y - min.y + 1));
	for (size_t i = 0; i < points.size(); i++) {
		const Vec2 at = (points[i] - (min + max) * 0.5f) * scale + Vec2{picture.width * 0.5f, bottom + height * 0.5f};
		const Color32 color = bits[i] % 2 ? Color32{90, 230, 255, 255} : Color32{255, 170, 60, 255};
		for (int y = -1; y <= 1; y++)
			for (int x = -1; x <= 1; x++) picture.colors[(ToInt(at.y) + y) * picture.width + ToInt(at.x) + x] = color;
	}
}

// A contact sheet of frames; `advance` advances from one to the next.
static void SaveMoments(SheetApp& app, int columns, int rows, const std::function<void()>& advance) {
	ContactSheet sheet(columns, rows, 3);
	for (int moment = 0; moment < columns * rows; moment++) {
		sheet.Add(Graphics::Running()->Read());
		advance();
	}
	app.Save(sheet.Picture());
}

static const PictureSheet path("path", [](SheetApp& app) {
	StartArtMode(app, 1);
	std::vector<Vec2> above, aside;
	std::vector<int> bits;
	float walked = 0;
	for (int frame = 0; frame < 3 * 60 * 60; frame++) {
		app.Step();
		const Vec3D at = Player::VirtualPosition();
		walked += Player::CurSpeed() / 60;
		above.push_back({float(at.x), float(at.z)});
		aside.push_back({walked, float(at.y)});
		bits.push_back(PlayerLerper().currentBit->bitGenerationIndex);
	}
	Pixels picture{1920, 1400, std::vector<Color32>(1920 * 1400, {5, 18, 22, 255})};
	Plot(picture, 300, 1100, above, bits);
	Plot(picture, 0, 300, aside, bits);
	app.Save(picture);
});

// The last meters before the tunnel changes its look.
static const PictureSheet join("join", [](SheetApp& app) {
	StartArtMode(app, 1);
	const auto looksChange = [] {
		const WorldBit& bit = *PlayerLerper().currentBit;
		return bit.nextBit && bit.LengthGameMeters() - PlayerLerper().MeterInBit() < 11 &&
			   bit.bitSetup_Shared->visualSetup_Shared != bit.nextBit->bitSetup_Shared->visualSetup_Shared;
	};
	while (!looksChange()) app.Step();
	SaveMoments(app, 3, 4, [&] { app.Step(); });
});

// A frame every ten seconds, for four minutes.
static const PictureSheet minutes("minutes", [](SheetApp& app) {
	StartArtMode(app, 1);
	SaveMoments(app, 4, 6, [&] { app.Step(600); });
});
