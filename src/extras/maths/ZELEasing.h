#pragma once

// The classic easing curves, which nothing in the game calls yet.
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
	InOutBounce
};

// The value at time t of a change by c from b on that takes d.
float Evaluate(Ease ease, float t, float b, float c, float d);
float Punch(float t, float c, float d); // swings out and back to 0

}
