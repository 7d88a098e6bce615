// Short display forms of very large and very small numbers.
#pragma once

#include "extras/math/BigValues.h"

#include <string>

namespace StringFormat {
// Groups decimal digits with dots. From ten digits on, a number whose size has a prefix name is shortened instead.
std::string toNiceBigNumberString(std::string_view digits, std::string& prefixName);
// The leading digit group, a point, and as many further digits as the prefix asks for. Needs at least four digits.
std::string ShortenDigits(std::string_view digits, const BigValues::PrefixDef& prefix);

// Scales by a power of 1000 and appends its SI prefix: 1500 becomes "1.50k". Beyond the range of the prefixes, the
// outermost one is used.
std::string ToSI(double value, int decimals);
} // namespace StringFormat

inline std::string ToNiceBigNumberString2(std::string_view digits, std::string& prefixName) {
	return StringFormat::toNiceBigNumberString(digits, prefixName);
}
std::string ToNiceBigNumberString(std::string_view digits); // the number, a space, and the prefix name
