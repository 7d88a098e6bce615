// Random character names, put together from lists by the customs of a language.
#pragma once

#include <string>
#include <string_view>
#include <vector>

namespace Names {
struct NameLists {
	std::string language; // picks the naming rules; case-sensitive
	std::vector<std::string> familyNames, maleNames, femaleNames;

	// From the assets Names/<language>_Family, _Male and _Female, one name per line. A missing list is logged.
	static NameLists Load(std::string_view language);
};

// Leaves out the parts whose list is empty.
std::string Compose(const NameLists& lists, bool male);

// Names in the configured language, or in Finnish if first used before the game's settings are loaded.
namespace Generator {
void Init(); // loads the lists, once
std::string generateCharacterName(bool male);
inline std::string CreateName() { return generateCharacterName(true); }
} // namespace Generator
} // namespace Names
