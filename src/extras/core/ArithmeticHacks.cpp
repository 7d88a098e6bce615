#include "extras/core/ArithmeticHacks.h"

#include "math/ZELMathf.h"

#include <array>
#include <cmath>

double ArithmeticHacks::AdjustPrecisionSafely(double d, int digits) {
	const int dropped = 53 - ZELMathf::Clamp(digits, 0, 53);
	const double c = (dropped == 0 ? 1 : std::ldexp(1.0, dropped) + 1) * d;
	return c - (c - d);
}

// A double's exponent field is its base-2 logarithm, so writing a linear function of x there approximates e^x.
static uint32_t HighWord(double x) { return uint32_t(int64_t(1512775 * x + 1072632447)); }

double ArithmeticHacks::Exp(double x) { return std::bit_cast<double>(uint64_t(HighWord(x)) << 32); }

double ArithmeticHacks::FastExp(double x) {
	// Exp is linear between powers of two. These factors correct that.
	static const std::array<double, 256> adjustment = [] {
		std::array<double, 256> factors;
		for (int i = 0; i < 256; ++i) {
			const double mantissa = (i + 0.5) / 256;
			factors[i] = std::exp2(mantissa + 60801.0 / 1048576) / (1 + mantissa);
		}
		return factors;
	}();
	return Exp(x) * adjustment[HighWord(x) >> 12 & 0xFF];
}

double ArithmeticHacks::ExpSeries(double x, int order) {
	// 1/3! to 1/9!
	constexpr std::array SCALES{0.1666666567325592,  0.0416666641831398, 0.00833333283662796, 0.00138888880610466,
								0.00019841268658638, 2.4801587301e-5,    2.75573192e-6};
	const double scale = SCALES.at(size_t(order - 1));
	double sum = 1, coefficient = 1;
	for (int n = order + 2; n > 0; --n) {
		coefficient *= n;
		sum = sum * x + coefficient;
	}
	return sum * scale;
}
