#include "core/containers/Text.h"

#include <algorithm>

static constexpr std::string_view DIGITS = "0123456789ABCDEF";

void AppendNumber(std::string& to, int64_t value, int padAmount, char padChar, int base) {
	if (value < 0) to += '-';
	uint64_t rest = value < 0 ? 0 - uint64_t(value) : uint64_t(value);
	char digits[64];
	int count = 0;
	do {
		digits[count++] = DIGITS[rest % base];
		rest /= base;
	} while (rest > 0);
	to.append(std::max(padAmount - count, 0), padChar);
	while (count > 0) to += digits[--count];
}

std::string ToDottedNumberString(std::string_view digits, int digitSpacing) {
	std::string text;
	if (digits.starts_with('-')) {
		text += '-';
		digits.remove_prefix(1);
	}
	for (size_t i = 0; i < digits.size(); ++i) {
		if (i > 0 && (digits.size() - i) % digitSpacing == 0) text += '.';
		text += digits[i];
	}
	return text;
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
		if (KEPT.find(c) != KEPT.npos)
			escaped += c;
		else
			((escaped += '%') += DIGITS[uint8_t(c) >> 4]) += DIGITS[uint8_t(c) & 15];
	}
	return escaped;
}
