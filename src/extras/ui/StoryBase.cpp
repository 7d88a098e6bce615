#include "extras/ui/StoryBase.h"

#include "extras/core/ExtensionsString.h"

static void Trim(std::string& text) {
	constexpr const char* BLANKS = " \t\r";
	text.erase(text.find_last_not_of(BLANKS) + 1);
	text.erase(0, text.find_first_not_of(BLANKS));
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
