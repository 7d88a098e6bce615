#include "extras/core/TextExtras.h"

#include <algorithm>
#include <cmath>

void AppendFraction(std::string& to, float value, int decimalPlaces, int padAmount, char padChar) {
	decimalPlaces = std::clamp(decimalPlaces, 0, 9);
	uint64_t whole = 1;
	for (int i = 0; i < decimalPlaces; ++i) whole *= 10;
	// What no 32-bit number holds is cut to the largest, and what is no number counts as 0.
	const double size = std::isnan(value) ? 0 : std::min(std::abs(double(value)), 2147483647.0);
	const auto rounded = uint64_t(std::llround(size * double(whole)));
	if (value < 0 && rounded > 0) to += '-';
	AppendUnsigned(to, rounded / whole, padAmount, padChar);
	if (decimalPlaces == 0) return;
	to += '.';
	AppendUnsigned(to, rounded % whole, decimalPlaces);
}

bool Contains(std::span<const std::string> list, std::string_view search) {
	return std::ranges::find(list, search) != list.end();
}

std::string RemoveAllLinefeeds(std::string text) {
	std::erase_if(text, [](char c) { return c == '\n' || c == '\r'; });
	return text;
}

std::string_view RemoveLastLinefeed(std::string_view text) { return text.substr(0, text.find_last_not_of("\n\r") + 1); }
