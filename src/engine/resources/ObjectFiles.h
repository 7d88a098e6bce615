#pragma once

#include "engine/resources/TextFormat.h"

#include <memory>
#include <unordered_map>

struct ObjectFile {
	std::string path, text; // the lines point into the text
	std::vector<TextLine> lines;
};

// A cache of parsed object files, plus the kit: the templates and abbreviations from the folder "Kit" that every file
// may use.
struct ObjectFiles {
	struct KitTemplate {
		const ObjectFile* file;
		const TextLine* line;
	};
	std::unordered_map<std::string_view, KitTemplate> kit;
	std::unordered_map<std::string_view, std::string> shortNames;

	ObjectFiles();
	const ObjectFile* Get(std::string_view path); // null if the file is missing

private:
	void ReadKit(const ObjectFile& file);

	std::unordered_map<std::string, std::unique_ptr<ObjectFile>> files_;
};
