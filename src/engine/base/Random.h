// The shared random generator, for anything that may differ between two games. Seeded content must never draw from it.
#pragma once

#include "engine/base/Math.h"

namespace Random {
void Seed(int seed);
float Range(float a, float b); // both ends included, in either order
int Range(int from, int to);   // `to` is excluded; an empty range gives `from`
Quat Rotation();               // uniform
} // namespace Random
