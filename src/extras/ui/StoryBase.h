// The records of a story text: sections made of phases. The game has no story.
#pragma once

#include "core/containers/OrderedMap.h"

#include <string>
#include <vector>

namespace StoryBase {
using Names = OrderedMap<std::string, std::string>;

struct Phase {
	std::string phaseName, lazyLoadedText, initialTags;
	Names tagShortCuts;

	std::vector<std::string> localizedLines() const;
	std::vector<std::string> GetLocalizedText() const; // the lines trimmed, with the shortcuts expanded in their order
};

struct Section {
	std::string sectionName = "intro";
	Names backgroundNames, musicNames, soundNames;
	std::vector<Phase> phases;
};
} // namespace StoryBase
