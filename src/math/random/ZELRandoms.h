#pragma once

#include "engine/base/Math.h"

// Unseeded random values, for effects that may differ between two games. Ranges are inclusive.
namespace ZELRandoms {

float RandomRange(float minInclusive, float maxInclusive);
int RandomRange(int minInclusive, int maxInclusive);
float RandomRange(Vec2 rangeInclusive);

// Each component is drawn from -v..v.
Vec3 RandomVector3(float scale);
Vec3 RandomVector3(float x, float y, float z);
Vec3 RandomVector3(Vec3 area);
Vec3 RandomVector2Size(float x, float y); // z is 0
Vec2 RandomVector2(float min, float max);

Quat RandomQuaternion();
Quat RandomQuaternion(float pitchRange, float headingRange, float rollRange);
float RandomAngle360(); // -180..180
float RandomAngle180(); // -90..90

bool BoolProbability(float percent);
float SignProbability(float percent);
bool RandomBool(int TrueProb); // compares with a draw from 1..99
float RandomSign();

float RandomGammaRange(float a, float b, float gamma);

// A magnitude up to `rangeFromZero`, with the sign opposite to the previous value's.
void RandomRange_Every2ndNegative(float& prevvalue, float rangeFromZero);
void RandomRange_Every2ndNegative_Gamma(float& prevvalue, float rangeFromZero, float gamma);

} // namespace ZELRandoms
