// String building and number formatting.
#pragma once

#include <concepts>
#include <cstdint>
#include <string>
#include <string_view>

// Right-aligns the digits in `padAmount` characters; a minus sign precedes the padding.
void AppendNumber(std::string& to, int64_t value, int padAmount = 0, char padChar = '0', int base = 10);
void AppendUnsigned(std::string& to, uint64_t value, int padAmount = 0, char padChar = '0', int base = 10);

// Groups digits with dots, from the right: 1.234.567. A leading minus sign is skipped.
std::string ToDottedNumberString(std::string_view digits, int digitSpacing = 3);
void ToDottedInplace(std::string& text, size_t start = 0, int digitSpacing = 3); // the number begins at `start`

// Some records store an unset name as the word "null", so that counts as empty too.
constexpr bool IsEmpty(std::string_view text) { return text.empty() || text == "null"; }
constexpr bool IsNotEmpty(std::string_view text) { return !IsEmpty(text); }

bool IsSameIgnoringCase(std::string_view a, std::string_view b);

namespace STR {
inline void Append(std::string& to, std::string_view part) { to += part; }
inline void Append(std::string& to, std::signed_integral auto part) { AppendNumber(to, part); }
inline void Append(std::string& to, std::unsigned_integral auto part) { AppendUnsigned(to, part); }

// Concatenates strings and decimal numbers.
template<class... Parts> std::string Fast(const Parts&... parts) {
	std::string text;
	(Append(text, parts), ...);
	return text;
}

// Joins the parts with "/".
template<class First, class... Parts> std::string FastPath(const First& first, const Parts&... parts) {
	std::string text(first);
	((text += '/', text += parts), ...);
	return text;
}

std::string FastReplace(std::string_view text, char what, char with);
inline std::string FastNiceValue(int64_t value) { return ToDottedNumberString(Fast(value)); }
} // namespace STR

namespace URLTools {
// Percent-encodes the characters that a URL may not contain. Reserved characters stay, so it takes whole URLs.
std::string URLEncode(std::string_view address);
} // namespace URLTools
