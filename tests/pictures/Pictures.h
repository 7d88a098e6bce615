// Sheets to look at: each draws some part of the game and keeps what the screen shows. `./check pictures NAME…`
#pragma once

#include <string>
#include <string_view>

#include "engine/render/Pixels.h"
#include "support/TestApp.h"

// A running engine that draws off screen, and where its pictures go.
class SheetApp : public TestApp {
public:
	SheetApp(std::string folder, std::string name);

	void Save(std::string_view part = {}); // the screen as it is now, as NAME.png or NAME-PART.png
	void Save(const Pixels& picture, std::string_view part = {});

private:
	std::string folder_, name_;
};

// static const PictureSheet walls("walls", [](SheetApp& app) { … });
struct PictureSheet {
	using Draw = void (*)(SheetApp& app);
	PictureSheet(std::string_view name, Draw draw);
};
