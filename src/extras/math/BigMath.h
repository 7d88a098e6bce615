// The interface of the big-number library, without its arithmetic: this game has no numbers that need it. Every
// operation does nothing, or returns zero, false, an empty text or nullopt. Don't calculate with it.
#pragma once

#include "engine/base/Math.h"
#include "extras/math/BigValues.h"

#include <optional>
#include <string>
#include <type_traits>

struct BigInteger {
	using Result = std::optional<BigInteger>;

	BigInteger() = default;
	template<class Number>
		requires std::is_arithmetic_v<Number>
	BigInteger(Number) {}
	explicit BigInteger(std::string_view) {}

	double Log10() const { return 0; }
	double DoubleValue() const { return 0; }
	int64_t LongValue() const { return 0; }

	Result operator+(const BigInteger&) const { return {}; }
	Result operator-(const BigInteger&) const { return {}; }
	Result operator*(const BigInteger&) const { return {}; }
	Result operator/(const BigInteger&) const { return {}; }
	Result operator%(const BigInteger&) const { return {}; }
	Result operator<<(int) const { return {}; }
	Result operator>>(int) const { return {}; }
	Result operator~() const { return {}; }
	Result operator-() const { return {}; }

	bool operator==(const BigInteger&) const { return false; }
	bool operator!=(const BigInteger&) const { return false; }
	std::partial_ordering operator<=>(const BigInteger&) const { return std::partial_ordering::unordered; }
};

struct BigCurve {
	enum class EvaluationMode { Exp, Linear, Linear_Growing };

	explicit BigCurve(EvaluationMode) {}
	void Setup(double /*exponent*/, double /*value*/, BigValues::ValuePrefix) {}
	void Setup(double /*exponent*/, const BigInteger& /*value*/) {}
	void Evaluate(BigInteger& /*result*/, int64_t /*multiplierOrExponent*/) const {}
	BigInteger::Result GetBaseValue() const { return {}; }
	static void pow(const BigInteger& /*base*/, double /*multiplier*/, int64_t /*level*/, BigInteger& /*result*/) {}
};

namespace BigIntegerCache {
inline std::string ToNiceString(const BigInteger&) { return {}; }
inline std::string ToNiceString(const BigInteger&, std::string& prefixName) {
	prefixName.clear();
	return {};
}
inline BigInteger::Result ParseString(std::string_view) { return {}; }
} // namespace BigIntegerCache

namespace BigMathHelpers {
enum class BigGraphMode { X_Y_Log, X_Log_Y_100 };

inline std::string SpaceBigNumber(int64_t) { return {}; }
inline BigInteger::Result BigPrefixConvert(double, BigValues::ValuePrefix) { return {}; }
inline Vec3 TransformPoint(const BigInteger& /*x*/, const BigInteger& /*y*/, BigGraphMode) { return {}; }
inline void ModifyUpByPercentage(BigInteger& /*price*/, int /*percentage*/) {}
inline void ModifyDownByNegativePercentage(BigInteger& /*price*/, int /*percentage*/) {}
inline double TransformEasy(int, BigValues::ValuePrefix) { return 0; }
} // namespace BigMathHelpers
