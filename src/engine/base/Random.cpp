#include "engine/base/Random.h"

#include "engine/base/PerApp.h"

namespace Random {
namespace {
struct Source {
	uint64_t state = 1;
	uint32_t Next() {
		state += 0x9E3779B97F4A7C15u;
		uint64_t z = state;
		z = (z ^ (z >> 30)) * 0xBF58476D1CE4E5B9u;
		z = (z ^ (z >> 27)) * 0x94D049BB133111EBu;
		return uint32_t(z >> 32);
	}
};
} // namespace

void Seed(int seed) { PerApp<Source>().state = uint32_t(seed); }

float Range(float a, float b) { return a + (b - a) * float(PerApp<Source>().Next() / 4294967295.0); }

int Range(int from, int to) {
	if (to <= from) return from;
	return int(from + int64_t(uint64_t(PerApp<Source>().Next()) * (uint64_t(to) - uint64_t(from)) >> 32));
}

Quat Rotation() {
	const float u = Range(0.0f, 1.0f);
	const float a = Range(0.0f, 6.2831855f);
	const float b = Range(0.0f, 6.2831855f);
	const float low = Sqrt(1 - u), high = Sqrt(u);
	return {low * Sin(a), low * Cos(a), high * Sin(b), high * Cos(b)};
}
} // namespace Random
