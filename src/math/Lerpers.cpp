#include "math/Lerpers.h"

using ZELMathf::Mod;

namespace Lerpers {

float Inverse2D(Vec2 left, Vec2 right, Vec2 value) {
	const Vec2 d = right - left, from = value - left;
	if (std::abs(d.x) > std::abs(d.y)) return from.x / d.x;
	return d.y == 0 ? 0 : from.y / d.y;
}

Vec3 InverseLerpZFromXY(Vec3 start, Vec3 end, Vec2 posXY) {
	const float t = Inverse2D({start.x, start.y}, {end.x, end.y}, posXY);
	return {posXY.x, posXY.y, Lerp(start.z, end.z, t)};
}

float Lerp_PercClamped(float start, float end, float lerp, float overPercentage) {
	const float part = overPercentage / 100;
	const float low = (start > 0 && end > 0 ? part : part + 1) * std::min(start, end);
	const float high = (start < 0 && end < 0 ? part : part + 1) * std::max(start, end);
	return Clamp(Lerp(start, end, lerp), low, high);
}

float LerpAsSteps(float rangeMin, float rangeMax, int stepCount, float lerpValue, RangeType spreadToFullRange) {
	if (stepCount < 2) return (rangeMin + rangeMax) / 2;
	const float width = rangeMax - rangeMin;
	const float step = width / float(stepCount - 1);
	if (spreadToFullRange == RangeType::FullRange || width == 0) return rangeMin + lerpValue * step;
	return rangeMin + step / 2 + lerpValue * step * (width - step) / width;
}

int Loop(int val, int low, int high) {
	const int size = high - low + 1;
	return size <= 0 ? low : low + Mod(val - low, size);
}

float GuillotinePingPong(float distance, float frequency, Vec2 snapRange, GuillotineMode mode) {
	if (mode == GuillotineMode::StopWhenNegative && distance <= 0) distance = 0;
	return SnapRange(PingPong(distance, frequency), snapRange);
}

float FlipFlopLooperFrequency(float meter, float frequency, float flip1At, float flip2At, float flipRange) {
	if (flipRange == 1) return 1;
	if (flipRange == 0 || frequency == 0) return 0;
	const float at = Mod(meter, frequency) / frequency;
	Vec2 rise{std::max(flip1At - flipRange, 0.0f), std::min(flip1At + flipRange, 1.0f)};
	Vec2 fall{std::max(flip2At - flipRange, 0.0f), std::min(flip2At + flipRange, 1.0f)};
	if (fall.x < rise.y) rise.y = fall.x = (rise.y + fall.x) / 2;

	if (at <= rise.x || at >= fall.y) return 0;
	if (at < rise.y) return (at - rise.x) / (rise.y - rise.x);
	if (at <= fall.x) return 1;
	return 1 - (at - fall.x) / (fall.y - fall.x);
}

float PulseAtRangeFrequency(float meter, float frequency, Vec2 pulseRange) {
	if (frequency == 0) return 0;
	const float at = Mod(meter, frequency) / frequency;
	if (at <= pulseRange.x || at >= pulseRange.y) return 0;
	return Triangle((at - pulseRange.x) / (pulseRange.y - pulseRange.x), 1);
}

} // namespace Lerpers
