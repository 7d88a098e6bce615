#include "extras/text/StringFormat.h"

#include "core/containers/Strings.h"

#include <algorithm>
#include <cmath>
#include <iomanip>
#include <sstream>

// The groups of three digits that follow the leading group.
static size_t TrailingGroups(std::string_view digits) { return (digits.size() - 1 - digits.starts_with('-')) / 3; }

namespace StringFormat {
std::string toNiceBigNumberString(std::string_view digits, std::string& prefixName) {
	constexpr size_t MIN_SHORTENED_DIGITS = 10;
	BigValues::PrefixDef prefix;
	if (digits.size() >= MIN_SHORTENED_DIGITS)
		prefix = BigValues::GetPrefixDef(BigValues::ValuePrefix(TrailingGroups(digits)));
	prefixName = prefix.realName;
	// Without a name, a shortened number would lose its magnitude.
	return prefixName.empty() ? ToDottedNumberString(digits) : ShortenDigits(digits, prefix);
}

std::string ShortenDigits(std::string_view digits, const BigValues::PrefixDef& prefix) {
	const size_t leading = digits.size() - 3 * TrailingGroups(digits);
	const size_t decimals = std::min(size_t(prefix.realDecimals), digits.size() - leading - 1);
	return STR::Fast(digits.substr(0, leading), ".", ToDottedNumberString(digits.substr(leading, decimals)));
}

std::string ToSI(double value, int decimals) {
	constexpr int MAX_POWER = 8;
	constexpr const char* PREFIXES[2 * MAX_POWER + 1] = {"y", "z", "a", "f", "p", "n", "μ", "m", "",
														 "k", "M", "G", "T", "P", "E", "Z", "Y"};
	int power = 0;
	if (value != 0 && std::isfinite(value))
		power = std::clamp(int(std::floor(std::log10(std::abs(value)) / 3)), -MAX_POWER, MAX_POWER);
	std::ostringstream text;
	text << std::fixed << std::setprecision(decimals) << value * std::pow(1000.0, -power)
		 << PREFIXES[power + MAX_POWER];
	return text.str();
}
} // namespace StringFormat

std::string ToNiceBigNumberString(std::string_view digits) {
	std::string prefixName;
	const std::string number = StringFormat::toNiceBigNumberString(digits, prefixName);
	return STR::Fast(number, " ", prefixName);
}
