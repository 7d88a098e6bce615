#include "extras/compositing/Effect.h"

#include <cmath>

namespace Compositing {
using enum EffectType;

Vec4 Effect::Limits() const {
	switch (effectType) {
	case Dilate:
	case Erode:
	case EdgeDetect:
	case EdgeDetectVertical:
	case EdgeDetectHorizontal:
	case Scale: return {30, 30, 30, 1};
	case BlurHorizontal:
	case BlurVertical:
	case DisperseRadial:
	case DisperseVertical:
	case DisperseHorizontal:
	case Bleed: return {100, 100, 100, 1};
	case MixGradient: return {2, 1, 1, 1};
	default: return {1, 1, 1, 1};
	}
}

int Effect::Mask() const {
	constexpr int X = 1 << xPos, Y = 1 << yPos, Z = 1 << zPos, W = 1 << wPos;
	const auto isIn = [this](EffectType first, EffectType last) { return effectType >= first && effectType <= last; };
	if (effectType == Invert) return 0;
	if (effectType == Clip) return X;
	if (effectType == Scale) return X | Y;
	if (isIn(ThresholdUp, ThresholdDown)) return X | Y | W;
	if (isIn(Dilate, Erode) || isIn(BlurHorizontal, Bleed) || effectType == MixGradient) return X | W;
	if (isIn(GrayRed, LeaveBlue) || isIn(MixAdd, MixDiv)) return W;
	return X | Y | Z | W;
}

std::vector<Effect> CompositeHelpers::Blur2D(float pixelsW, float pixelsH) {
	std::vector<Effect> effects;
	effBlurDirection(effects, pixelsH, BlurVertical);
	effBlurDirection(effects, pixelsW, BlurHorizontal);
	return effects;
}

void CompositeHelpers::effBlurDirection(std::vector<Effect>& effects, float pixels, EffectType blurType) {
	constexpr float MAX_RADIUS = 8;
	const auto scaleAlongAxis = [&](float factor) {
		effects.emplace_back(Effect{Scale})
			.SetValueScale(blurType == BlurHorizontal ? Vec2{factor, 1} : Vec2{1, factor});
	};
	float shrunkBy = 1;
	while (pixels >= MAX_RADIUS && std::isfinite(pixels)) {
		scaleAlongAxis(0.5f);
		pixels /= 2;
		shrunkBy *= 2;
	}
	effects.emplace_back(Effect{blurType}).SetValueBlur(pixels);
	if (shrunkBy > 1) scaleAlongAxis(shrunkBy);
}
} // namespace Compositing
