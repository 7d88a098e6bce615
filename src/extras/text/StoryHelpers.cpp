#include "extras/text/StoryHelpers.h"

#include "extras/core/ExtensionsString.h"

#include <sstream>

namespace StoryHelpers {
std::vector<StoryTag> ParseAllTagsAndCleanString(std::string& text) {
	std::vector<StoryTag> tags;
	for (size_t open = text.find('<'); open != text.npos; open = text.find('<', open)) {
		const size_t close = text.find('>', open);
		if (close == text.npos) {
			text.erase(open);
			break;
		}
		tags.push_back({text.substr(open + 1, close - open - 1), int(open) - 1});
		text.erase(open, close - open + 1);
	}
	return tags;
}

std::vector<std::vector<StoryTag>> ParseAllTagsAndCleanStrings(std::span<std::string> fullPageText) {
	std::vector<std::vector<StoryTag>> tags;
	for (std::string& text : fullPageText) tags.push_back(ParseAllTagsAndCleanString(text));
	return tags;
}

std::string RemoveTags(std::string text) {
	ParseAllTagsAndCleanString(text);
	return text;
}

void PageBreakLinesAtTags(std::span<const std::string> allSectionText, std::vector<std::string>& reLineBrokenLines,
						  const std::vector<std::string>& search, const std::vector<std::string>& replace) {
	reLineBrokenLines.clear();
	for (std::string section : allSectionText) {
		for (size_t i = 0; i < search.size(); i++) ReplaceAll(section, search[i], replace.at(i));
		if (section.empty()) reLineBrokenLines.emplace_back();
		std::istringstream lines(section);
		for (std::string line; std::getline(lines, line);)
			if (!line.empty()) reLineBrokenLines.push_back(line);
	}
}
} // namespace StoryHelpers
