#include "extras/core/ArithmeticHacks.h"

#include "maths/ZELMathf.h"

#include <array>

double ArithmeticHacks::AdjustPrecisionSafely(double d, int digits) {
	const int dropped = 53 - ZELMathf::Clamp(digits, 0, 53);
	const double c = (dropped == 0 ? 1 : std::ldexp(1.0, dropped) + 1) * d;
	return c - (c - d);
}

// The exponent of a double is its logarithm: a whole number that grows with x, put there, is nearly e^x.
static uint32_t HighWord(double x) { return uint32_t(int64_t(1512775 * x + 1072632447)); }

double ArithmeticHacks::Exp(double x) { return std::bit_cast<double>(uint64_t(HighWord(x)) << 32); }

double ArithmeticHacks::FastExp(double x) {
	// Between two powers of two the growth is a straight line; these factors bend it.
	static const std::array<double, 256> adjustment = [] {
		std::array<double, 256> factors;
		for (int i = 0; i < 256; ++i) {
			const double part = (i + 0.5) / 256;
			factors[i] = std::exp2(part + 60801.0 / 1048576) / (1 + part);
		}
		return factors;
	}();
	return Exp(x) * adjustment[HighWord(x) >> 12 & 0xFF];
}

double ArithmeticHacks::ExpSeries(double x, int order) {
	double sum = 1;
	for (int n = order + 2; n > 0; --n) sum = 1 + x / n * sum;
	return sum;
}
