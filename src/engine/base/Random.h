// The shared source of chance, for what need not be the same in two games. What a seed decides never draws from it.
#pragma once

#include "engine/base/Math.h"

namespace Random {
void Seed(int seed);
float Range(float a, float b); // both ends included, in either order
int Range(int from, int to);   // `to` is excluded; an empty range gives `from`
Quat Rotation();               // uniform
}
