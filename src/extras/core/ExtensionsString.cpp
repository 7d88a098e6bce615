#include "extras/core/ExtensionsString.h"

#include <algorithm>

bool Contains(std::span<const std::string> list, std::string_view search) {
	return std::ranges::find(list, search) != list.end();
}

std::string RemoveAllLinefeeds(std::string text) {
	std::erase_if(text, [](char c) { return c == '\n' || c == '\r'; });
	return text;
}

std::string_view RemoveLastLinefeed(std::string_view text) { return text.substr(0, text.find_last_not_of("\n\r") + 1); }
