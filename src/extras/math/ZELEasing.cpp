#include "extras/math/ZELEasing.h"

#include "engine/base/Math.h"

namespace ZELEasing {

constexpr float PI = 3.1415927f;

// Ease-out: a fall and three shrinking bounces, all arcs of one parabola.
static float Bounce(float t) {
	constexpr float DURATION = 2.75f; // the fall takes 1
	const auto arc = [t](float apexTime, float apexValue) {
		const float fromApex = t - apexTime / DURATION;
		return DURATION * DURATION * fromApex * fromApex + apexValue;
	};
	if (t < 1 / DURATION) return arc(0, 0);
	if (t < 2 / DURATION) return arc(1.5f, 0.75f);
	if (t < 2.5f / DURATION) return arc(2.25f, 0.9375f);
	return arc(2.625f, 0.984375f);
}

// The ease-in curve of each family. Ease-out is its mirror image and in-out joins both at half size; Elastic and Back
// use other constants for in-out.
static float In(int family, float t, bool inOut) {
	switch (family) {
	case 0: return 1 - Cos(t * PI / 2);
	case 1: return t * t;
	case 2: return t * t * t;
	case 3: return t * t * t * t;
	case 4: return t * t * t * t * t;
	case 5: return t <= 0 ? 0 : Pow(2, 10 * (t - 1));
	case 6: return 1 - Sqrt(1 - t * t);
	case 7: {
		if (t <= 0) return 0;
		if (t >= 1) return 1;
		const float period = inOut ? 0.45f : 0.3f;
		return -Pow(2, 10 * (t - 1)) * Sin((t - 1 - period / 4) * 2 * PI / period);
	}
	case 8: {
		const float overshoot = inOut ? 2.5949094f : 1.70158f;
		return t * t * ((overshoot + 1) * t - overshoot);
	}
	default: return 1 - Bounce(1 - t);
	}
}

float Evaluate(Ease ease, float t, float b, float c, float d) {
	const float at = d > 0 ? Clamp01(t / d) : 1;
	if (ease == Ease::Linear || ease >= Ease::Flash) return b + c * at;
	const int family = (int(ease) - 1) / 3;
	switch ((int(ease) - 1) % 3) {
	case 0: return b + c * In(family, at, false);
	case 1: return b + c * (1 - In(family, 1 - at, false));
	default: return b + c * (at < 0.5f ? In(family, at * 2, true) / 2 : 1 - In(family, 2 - at * 2, true) / 2);
	}
}

float Punch(float t, float c, float d) {
	const float at = d > 0 ? t / d : 1;
	return at <= 0 || at >= 1 ? 0 : c * Pow(2, -10 * at) * Sin(at * 2 * PI / 0.3f);
}

Easer* Easer::NewEaser(Ease ease) {
	Easer* easer = Pool().Get();
	easer->easeMode = ease;
	return easer;
}

} // namespace ZELEasing
