#include "core/containers/Strings.h"

#include <algorithm>
#include <cctype>

static constexpr std::string_view DIGITS = "0123456789ABCDEF";

void AppendNumber(std::string& to, int64_t value, int padAmount, char padChar, int base) {
	if (value < 0) to += '-';
	AppendUnsigned(to, value < 0 ? 0 - uint64_t(value) : uint64_t(value), padAmount, padChar, base);
}

void AppendUnsigned(std::string& to, uint64_t value, int padAmount, char padChar, int base) {
	char digits[64];
	int count = 0;
	do {
		digits[count++] = DIGITS[value % base];
		value /= base;
	} while (value > 0);
	to.append(std::max(padAmount - count, 0), padChar);
	while (count > 0) to += digits[--count];
}

void ToDottedInplace(std::string& text, size_t start, int digitSpacing) {
	if (text.size() > start && text[start] == '-') ++start;
	for (size_t dot = text.size(); dot > start + digitSpacing;) {
		dot -= digitSpacing;
		text.insert(dot, 1, '.');
	}
}

std::string ToDottedNumberString(std::string_view digits, int digitSpacing) {
	std::string text(digits);
	ToDottedInplace(text, 0, digitSpacing);
	return text;
}

bool IsSameIgnoringCase(std::string_view a, std::string_view b) {
	return std::ranges::equal(a, b,
							  [](unsigned char x, unsigned char y) { return std::tolower(x) == std::tolower(y); });
}

std::string STR::FastReplace(std::string_view text, char what, char with) {
	std::string replaced(text);
	std::replace(replaced.begin(), replaced.end(), what, with);
	return replaced;
}

std::string URLTools::URLEncode(std::string_view address) {
	constexpr std::string_view KEPT = "ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789"
									  "-_.~:/?#[]@!$&'()*+,;=";
	std::string escaped;
	for (const char c : address) {
		if (KEPT.find(c) != KEPT.npos) {
			escaped += c;
		} else {
			escaped += '%';
			AppendUnsigned(escaped, uint8_t(c), 2, '0', 16);
		}
	}
	return escaped;
}
