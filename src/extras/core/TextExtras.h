// Smaller help with texts that nothing in the game asks for at present; what it does use is in containers/Strings.h.
#pragma once

#include "core/containers/Strings.h"

#include <span>

// Rounded to so many places, halves away from 0. The padding is that of the whole part.
void AppendFraction(std::string& to, float value, int decimalPlaces = 5, int padAmount = 0, char padChar = '0');

constexpr std::string_view GetNullAsValue(std::string_view text, std::string_view nullValue) {
	return IsEmpty(text) ? nullValue : text;
}
bool Contains(std::span<const std::string> list, std::string_view search);
std::string RemoveAllLinefeeds(std::string text);
std::string_view RemoveLastLinefeed(std::string_view text); // all at the end, of either kind
