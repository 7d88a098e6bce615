// Facts about the text of each language, by language code. An unknown code throws std::out_of_range.
#pragma once

#include <string_view>

namespace Characters {
std::string_view GetUsefulCharacters(std::string_view lang);
std::string_view GetFontHeightTest(std::string_view lang); // a sample for measuring a line's height
float GetPrintingSpeed(std::string_view lang);
constexpr int GetPreferredLineCount(int /*count*/) { return 3; }
} // namespace Characters
