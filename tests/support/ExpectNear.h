/*
 * Fails, without ending the test, unless the points' distance is below the tolerance.
 */
#pragma once

#include "engine/base/Math.h"

#include <gtest/gtest.h>

inline void ExpectNear(Vec3 a, Vec3 b, float tolerance = 1e-4f) {
	EXPECT_LT(Distance(a, b), tolerance) << a.x << ' ' << a.y << ' ' << a.z << " and " << b.x << ' ' << b.y << ' '
										 << b.z;
}
