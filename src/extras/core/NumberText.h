// Numbers as text. The conversions that the game uses are in core/containers/Strings.h.
#pragma once

#include <string>
#include <string_view>

// Rounds halves away from 0. The padding applies to the integer part.
void AppendFraction(std::string& to, float value, int decimalPlaces = 5, int padAmount = 0, char padChar = '0');

namespace HelperFuncs {
std::string HUDString(std::string_view part1, float value, int decimals);
inline std::string HUDString(float value, int decimals) { return HUDString({}, value, decimals); }
int IntegerToStringCharCount(int i);
int HexToInt(char h); // -1 if it isn't a hex digit
char IntToHex(int n); // 0..15
} // namespace HelperFuncs
