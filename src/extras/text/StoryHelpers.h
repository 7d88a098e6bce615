// Inline tags in story texts, such as "Wait<pause> for it".
#pragma once

#include <span>
#include <string>
#include <vector>

namespace StoryHelpers {
struct StoryTag {
	std::string tag; // the text between the angle brackets
	int pos = -1;    // the byte before the tag in the cleaned text; -1 if the tag opens the text

	bool operator==(const StoryTag&) const = default;
};

// Removes the tags from the text and returns them in order. An unclosed tag takes the rest of the text with it, and is
// not returned.
std::vector<StoryTag> ParseAllTagsAndCleanString(std::string& text);
std::vector<std::vector<StoryTag>> ParseAllTagsAndCleanStrings(std::span<std::string> fullPageText);
std::string RemoveTags(std::string text);

// Replaces search[i] with replace[i] in each section, then splits it into its non-empty lines. A section without a line
// feed stays one line, even if it is empty.
void PageBreakLinesAtTags(std::span<const std::string> allSectionText, std::vector<std::string>& reLineBrokenLines,
						  const std::vector<std::string>& search, const std::vector<std::string>& replace);
} // namespace StoryHelpers
