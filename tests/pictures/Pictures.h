// Sheets are screenshots for people to review: each draws one aspect of the game. `./check pictures NAME…`
#pragma once

#include <string>
#include <string_view>

#include "engine/render/Pixels.h"
#include "support/TestApp.h"

// An engine that renders off screen and saves screenshots to a folder.
class SheetApp : public TestApp {
public:
	SheetApp(std::string folder, std::string name);

	void Save(std::string_view part = {}); // saves the current frame as NAME.png or NAME-PART.png
	void Save(const Pixels& picture, std::string_view part = {});

private:
	std::string folder_, name_;
};

// static const PictureSheet walls("walls", [](SheetApp& app) { … });
struct PictureSheet {
	using Draw = void (*)(SheetApp& app);
	PictureSheet(std::string_view name, Draw draw);
};
