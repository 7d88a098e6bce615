#pragma once

#include "core/containers/Recyclable.h"

// The classic easing curves.
namespace ZELEasing {

enum class Ease {
	Linear,
	InSine,
	OutSine,
	InOutSine,
	InQuad,
	OutQuad,
	InOutQuad,
	InCubic,
	OutCubic,
	InOutCubic,
	InQuart,
	OutQuart,
	InOutQuart,
	InQuint,
	OutQuint,
	InOutQuint,
	InExpo,
	OutExpo,
	InOutExpo,
	InCirc,
	OutCirc,
	InOutCirc,
	InElastic,
	OutElastic,
	InOutElastic,
	InBack,
	OutBack,
	InOutBack,
	InBounce,
	OutBounce,
	InOutBounce,
	// These have no curve of their own and evaluate as Linear.
	Flash,
	InFlash,
	OutFlash,
	InOutFlash
};

// The value at time t of a change from b to b + c over the duration d.
float Evaluate(Ease ease, float t, float b, float c, float d);
float Punch(float t, float c, float d); // a damped oscillation around 0

// A pooled choice of curve.
class Easer : public Pooled<Easer> {
public:
	static Easer* NewEaser(Ease ease);
	void recycle() {}

	Ease easeMode = Ease::Linear;
};

} // namespace ZELEasing
