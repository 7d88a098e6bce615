// pictures FOLDER [NAME…]: draws the named sheets, or all, and prints their paths.
#include <algorithm>
#include <cstdio>
#include <map>
#include <vector>

#include "engine/render/Graphics.h"
#include "pictures/Pictures.h"

// Sheets register from constructors of static objects in several files, whose order is not fixed.
// A static inside a function exists from its first use, whichever file comes first. The map also
// sorts the sheets by name, which is the order of drawing.
static std::map<std::string, PictureSheet::Draw, std::less<>>& Sheets() {
	static std::map<std::string, PictureSheet::Draw, std::less<>> sheets;
	return sheets;
}

// If a name is registered twice, emplace keeps the first sheet.
PictureSheet::PictureSheet(std::string_view name, Draw draw) { Sheets().emplace(name, draw); }

static AppSettings Drawing() {
	AppSettings settings = TestApp::Quiet();
	settings.draw = true;
	settings.width = 1920;
	settings.height = 1080;
	return settings;
}

SheetApp::SheetApp(std::string folder, std::string name)
	: TestApp(Drawing()), folder_(std::move(folder)), name_(std::move(name)) {}

void SheetApp::Save(std::string_view part) { Save(Graphics::Running()->Read(), part); }

void SheetApp::Save(const Pixels& picture, std::string_view part) {
	const std::string path = folder_ + "/" + name_ + (part.empty() ? "" : "-") + std::string(part) + ".png";
	// Only paths of written pictures go to the standard output; failures go to the error stream.
	if (picture.width > 0 && SavePng(path, picture))
		std::puts(path.c_str());
	else
		std::fprintf(stderr, "%s could not be drawn\n", path.c_str());
}

// A name selects the sheet of that name, or in the plural a whole family: "pages" selects every "page-…".
static bool Selects(std::string_view name, std::string_view sheet) {
	// "lineups" selects "lineup-endless" but not "lineup" itself, which lacks the hyphen.
	return name == sheet || (name.ends_with('s') && sheet.starts_with(std::string(name, 0, name.size() - 1) + '-'));
}

int main(int count, char** arguments) {
	// Without arguments, count is 1 and the range is empty, which means all sheets.
	const std::vector<std::string> names(arguments + std::min(count, 2), arguments + count);
	// All names are checked before anything is drawn.
	for (const std::string& name : names) {
		if (std::ranges::any_of(Sheets(), [&](const auto& sheet) { return Selects(name, sheet.first); })) continue;
		std::fprintf(stderr, "There is no sheet %s, only:\n", name.c_str());
		for (const auto& [known, draw] : Sheets()) std::fprintf(stderr, "%s\n", known.c_str());
		return 1;
	}
	for (const auto& [name, draw] : Sheets()) {
		const auto selectsThis = [&sheet = name](const std::string& asked) { return Selects(asked, sheet); };
		if (!names.empty() && std::ranges::none_of(names, selectsThis)) continue;
		// Each sheet gets an app of its own, destroyed before the next one is created.
		SheetApp app(count > 1 ? arguments[1] : ".", name);
		draw(app);
		for (const std::string& error : app.Errors()) std::fprintf(stderr, "%s: %s\n", name.c_str(), error.c_str());
	}
}
