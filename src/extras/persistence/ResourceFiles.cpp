#include "extras/persistence/ResourceFiles.h"

#include "core/containers/Strings.h"
#include "engine/resources/Resources.h"

namespace FileIO {
std::string GetWWWURI(std::string_view file, bool loadFromStreamingAssetsPath) {
	if (!loadFromStreamingAssetsPath) return STR::Fast("file://", file);
	std::string path = Resources::FileOf(file, "");
	path.pop_back(); // the dot before the empty extension
	return path;
}

std::string FixPathSlashes(std::string_view path) { return STR::FastReplace(path, '\\', '/'); }

std::vector<std::string> ReadLines_Resources(std::string_view path) {
	std::vector<std::string> lines;
	const auto text = LoadText(path);
	if (!text) return lines;
	for (size_t from = 0, end = 0; end != text->npos; from = end + 1) {
		end = text->find('\n', from);
		lines.push_back(text->substr(from, end - from));
	}
	return lines;
}
} // namespace FileIO
