// Fallback values, list search, replacement and line break removal for strings.
#pragma once

#include "core/containers/Strings.h"

#include <span>

constexpr std::string_view GetNullAsValue(std::string_view text, std::string_view nullValue) {
	return IsEmpty(text) ? nullValue : text;
}
bool Contains(std::span<const std::string> list, std::string_view search);
void ReplaceAll(std::string& text, std::string_view search, std::string_view replacement);
std::string RemoveAllLinefeeds(std::string text);
std::string_view RemoveLastLinefeed(std::string_view text); // all trailing CRs and LFs
