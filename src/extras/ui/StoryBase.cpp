#include "extras/ui/StoryBase.h"

static void Trim(std::string& text) {
	constexpr const char* BLANKS = " \t\r";
	text.erase(text.find_last_not_of(BLANKS) + 1);
	text.erase(0, text.find_first_not_of(BLANKS));
}

static void ReplaceAll(std::string& text, const std::string& what, const std::string& with) {
	if (what.empty()) return;
	for (size_t at = text.find(what); at != text.npos; at = text.find(what, at + with.size()))
		text.replace(at, what.size(), with);
}

std::vector<std::string> StoryBase::Phase::localizedLines() const {
	std::vector<std::string> lines;
	if (lazyLoadedText.empty()) return lines;
	for (size_t start = 0; start <= lazyLoadedText.size(); start += lines.back().size() + 1)
		lines.push_back(lazyLoadedText.substr(start, lazyLoadedText.find('\n', start) - start));
	return lines;
}

std::vector<std::string> StoryBase::Phase::GetLocalizedText() const {
	std::vector<std::string> lines = localizedLines();
	for (std::string& line : lines) {
		Trim(line);
		for (const auto& [tag, expansion] : tagShortCuts) ReplaceAll(line, tag, expansion);
	}
	return lines;
}
