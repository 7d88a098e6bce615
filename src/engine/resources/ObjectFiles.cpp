/*
 * Parses each object file once and remembers a missing one as null. The constructor reads the
 * folder Kit in name order through Get, and ReadKit fills `kit` and `shortNames` from the parsed
 * lines, so a template can extend only one met before it. Both tables point into the cached files,
 * which therefore must stay in `files_`.
 */
#include "engine/resources/ObjectFiles.h"

#include "engine/base/Log.h"
#include "engine/resources/Resources.h"

#include <filesystem>
#include <set>

ObjectFiles::ObjectFiles() {
	const std::filesystem::path folder = std::filesystem::path(Resources::FileOf("Kit/x", "object")).parent_path();
	if (!std::filesystem::is_directory(folder)) return;
	std::set<std::string> names; // sorted: directory order differs between machines
	for (const auto& entry : std::filesystem::directory_iterator(folder))
		if (entry.path().extension() == ".object") names.insert(entry.path().stem());
	for (const std::string& name : names) ReadKit(*Get("Kit/" + name));
}

// The first template of a name wins, while a repeated abbreviation takes the last value.
void ObjectFiles::ReadKit(const ObjectFile& file) {
	for (const TextLine& line : file.lines) {
		if (line.kind == "template" || kit.contains(line.kind)) // a new one, or one that extends another
			kit.try_emplace(line.name, KitTemplate{&file, &line});
		else if (line.kind == "short")
			for (const TextMark& mark : line.marks) shortNames[mark.field] = mark.value;
		else
			Log::Error("expected `template`, the name of an earlier template, or `short`",
					   file.path + ":" + std::to_string(line.number));
	}
}

const ObjectFile* ObjectFiles::Get(std::string_view path) {
	const auto [entry, isNew] = files_.try_emplace(std::string(path));
	if (isNew) {
		std::optional<std::string> text = Resources::ReadFile(Resources::FileOf(path, "object"));
		if (!text) return nullptr;
		entry->second = std::make_unique<ObjectFile>(ObjectFile{std::string(path) + ".object", std::move(*text), {}});
		ObjectFile& file = *entry->second;
		// Parsed only once the text has its final place, as moving a short string would leave the
		// views dangling.
		file.lines = ParseText(file.path, file.text);
	}
	return entry->second.get();
}
