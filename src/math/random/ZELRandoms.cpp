#include "math/random/ZELRandoms.h"

#include "engine/base/Random.h"
#include "math/ZELMathf.h"

namespace ZELRandoms {

float RandomRange(float minInclusive, float maxInclusive) { return Random::Range(minInclusive, maxInclusive); }
int RandomRange(int minInclusive, int maxInclusive) { return Random::Range(minInclusive, maxInclusive + 1); }
float RandomRange(Vec2 rangeInclusive) { return RandomRange(rangeInclusive.x, rangeInclusive.y); }

Vec3 RandomVector3(Vec3 area) {
	const float x = RandomRange(-area.x, area.x);
	const float y = RandomRange(-area.y, area.y);
	const float z = RandomRange(-area.z, area.z);
	return {x, y, z};
}
Vec3 RandomVector3(float x, float y, float z) { return RandomVector3(Vec3{x, y, z}); }
Vec3 RandomVector3(float scale) { return RandomVector3(Vec3{scale, scale, scale}); }
Vec3 RandomVector2Size(float x, float y) { return RandomVector3(Vec3{x, y, 0}); }

Vec2 RandomVector2(float min, float max) {
	const float x = RandomRange(min, max), y = RandomRange(min, max);
	return {x, y};
}

Quat RandomQuaternion() { return Random::Rotation(); }
Quat RandomQuaternion(float pitchRange, float headingRange, float rollRange) {
	return Euler(RandomVector3(pitchRange, headingRange, rollRange));
}
float RandomAngle360() { return RandomRange(-180.0f, 180.0f); }
float RandomAngle180() { return RandomRange(-90.0f, 90.0f); }

bool BoolProbability(float percent) { return RandomRange(0.0f, 99.9999f) < percent; }
float SignProbability(float percent) { return BoolProbability(percent) ? 1 : -1; }
bool RandomBool(int TrueProb) { return Random::Range(1, 100) < TrueProb; }
float RandomSign() { return RandomRange(-100.0f, 100.0f) >= 0 ? 1 : -1; }

float RandomGammaRange(float a, float b, float gamma) {
	return a + (b - a) * ZELMathf::Gamma(RandomRange(0.0f, 1.0f), gamma);
}

static void PlaceOnOtherSide(float& prevvalue, float distance) { prevvalue = prevvalue >= 0 ? -distance : distance; }

void RandomRange_Every2ndNegative(float& prevvalue, float rangeFromZero) {
	PlaceOnOtherSide(prevvalue, RandomRange(0.0f, rangeFromZero));
}
void RandomRange_Every2ndNegative_Gamma(float& prevvalue, float rangeFromZero, float gamma) {
	PlaceOnOtherSide(prevvalue, ZELMathf::Gamma(RandomRange(0.0f, 1.0f), gamma) * rangeFromZero);
}

} // namespace ZELRandoms
