#include "extras/core/ExtensionsString.h"

#include <algorithm>

bool Contains(std::span<const std::string> list, std::string_view search) {
	return std::ranges::find(list, search) != list.end();
}

void ReplaceAll(std::string& text, std::string_view search, std::string_view replacement) {
	if (search.empty()) return;
	for (size_t at = text.find(search); at != text.npos; at = text.find(search, at + replacement.size()))
		text.replace(at, search.size(), replacement);
}

std::string RemoveAllLinefeeds(std::string text) {
	std::erase_if(text, [](char c) { return c == '\n' || c == '\r'; });
	return text;
}

std::string_view RemoveLastLinefeed(std::string_view text) { return text.substr(0, text.find_last_not_of("\n\r") + 1); }
