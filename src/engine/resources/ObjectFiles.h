#pragma once

#include "engine/resources/Text.h"

#include <memory>
#include <unordered_map>

struct ObjectFile {
	std::string path, text; // the lines point into the text
	std::vector<TextLine> lines;
};

// The object files that were read so far, and the kit: the templates and short names for fields and their values that
// all of them may use. They come from the files in the folder "Kit".
struct ObjectFiles {
	struct KitTemplate {
		const ObjectFile* file;
		const TextLine* line;
	};
	std::unordered_map<std::string_view, KitTemplate> kit;
	std::unordered_map<std::string_view, std::string> shortNames;

	ObjectFiles();
	const ObjectFile* Get(std::string_view path); // none when there is no such file

private:
	void ReadKit(const ObjectFile& file);

	std::unordered_map<std::string, std::unique_ptr<ObjectFile>> files_;
};
