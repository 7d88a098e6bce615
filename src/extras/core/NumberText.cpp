#include "extras/core/NumberText.h"

#include "core/containers/Strings.h"

#include <algorithm>
#include <cmath>

void AppendFraction(std::string& to, float value, int decimalPlaces, int padAmount, char padChar) {
	decimalPlaces = std::clamp(decimalPlaces, 0, 9);
	uint64_t scale = 1;
	for (int i = 0; i < decimalPlaces; ++i) scale *= 10;
	// Clamp to the 32-bit range; NaN counts as 0.
	const double size = std::isnan(value) ? 0 : std::min(std::abs(double(value)), 2147483647.0);
	const auto rounded = uint64_t(std::llround(size * double(scale)));
	if (value < 0 && rounded > 0) to += '-';
	AppendUnsigned(to, rounded / scale, padAmount, padChar);
	if (decimalPlaces == 0) return;
	to += '.';
	AppendUnsigned(to, rounded % scale, decimalPlaces);
}

std::string HelperFuncs::HUDString(std::string_view part1, float value, int decimals) {
	std::string text(part1);
	AppendFraction(text, value, decimals);
	return text;
}

int HelperFuncs::IntegerToStringCharCount(int i) { return int(STR::Fast(i).size()); }

int HelperFuncs::HexToInt(char h) {
	if (h >= '0' && h <= '9') return h - '0';
	const char letter = char(h | 0x20);
	return letter >= 'a' && letter <= 'f' ? letter - 'a' + 10 : -1;
}

char HelperFuncs::IntToHex(int n) { return char(n < 10 ? '0' + n : 'a' + n - 10); }
