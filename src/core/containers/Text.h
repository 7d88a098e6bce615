// Joining texts and numbers.
#pragma once

#include <concepts>
#include <cstdint>
#include <string>
#include <string_view>

// Right-aligned in a field of `padAmount` characters; the sign stands before the padding.
void AppendNumber(std::string& to, int64_t value, int padAmount = 0, char padChar = '0', int base = 10);
void AppendUnsigned(std::string& to, uint64_t value, int padAmount = 0, char padChar = '0', int base = 10);

// Puts a dot between groups of digits, counted from the right: 1.234.567. A leading minus sign is no digit.
std::string ToDottedNumberString(std::string_view digits, int digitSpacing = 3);
void ToDottedInplace(std::string& text, size_t start = 0, int digitSpacing = 3); // of the number that starts there

// An unset name is stored as the word "null" in places: it counts as empty too.
constexpr bool IsEmpty(std::string_view text) { return text.empty() || text == "null"; }
constexpr bool IsNotEmpty(std::string_view text) { return !IsEmpty(text); }

bool IsSameIgnoringCase(std::string_view a, std::string_view b);

namespace STR {
inline void Append(std::string& to, std::string_view part) { to += part; }
inline void Append(std::string& to, std::signed_integral auto part) { AppendNumber(to, part); }
inline void Append(std::string& to, std::unsigned_integral auto part) { AppendUnsigned(to, part); }

// The parts behind one another, numbers in decimal.
template<class... Parts> std::string Fast(const Parts&... parts) {
	std::string text;
	(Append(text, parts), ...);
	return text;
}

// The parts with "/" between them.
template<class First, class... Parts> std::string FastPath(const First& first, const Parts&... parts) {
	std::string text(first);
	((text += '/', text += parts), ...);
	return text;
}

std::string FastReplace(std::string_view text, char what, char with);
inline std::string FastNiceValue(int64_t value) { return ToDottedNumberString(Fast(value)); }
}

namespace URLTools {
// Escapes what may not stand in an address. Characters that structure one stay, so whole addresses can be given.
std::string URLEncode(std::string_view address);
}
