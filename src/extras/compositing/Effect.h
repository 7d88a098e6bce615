#pragma once

#include "engine/base/Math.h"

#include <vector>

namespace Compositing {
// Each type has a material in assets/Compositing/Materials. Shaders/Compositor.glsl says what its parameters do.
enum class EffectType {
	Copy,
	Grayscale,
	BrightnessContrast,
	Invert,
	Dilate,
	Erode,
	Gamma,
	GrayRed,
	GrayGreen,
	GrayBlue,
	LeaveRed,
	LeaveGreen,
	LeaveBlue,
	BlurHorizontal,
	BlurVertical,
	EdgeDetect,
	EdgeDetectVertical,
	EdgeDetectHorizontal,
	DisperseRadial,
	DisperseVertical,
	DisperseHorizontal,
	Bleed,
	Scale,
	ThresholdUp,
	ThresholdDown,
	Clip,
	MixAdd,
	MixSub,
	MixScreen,
	MixMult,
	MixDiv,
	MixGradient,
	Last // the number of types
};

// One full-image draw of the compositor.
struct Effect {
	enum Parameter { xPos, yPos, zPos, wPos };

	EffectType effectType = EffectType::Copy;
	Vec4 effectParameters{1, 1, 1, 1};
	Vec4 inputPixelOffsets; // x, y shift the first input; z, w the second

	Vec4 Limits() const; // the highest useful value of each parameter
	int Mask() const;    // bit `Parameter` is set if the type reads that parameter

	// The parameters by their meaning.
	float valueBlur() const { return effectParameters.x; }
	float valueDilate() const { return effectParameters.x; }
	float valueErode() const { return effectParameters.x; }
	float valueDisperse() const { return effectParameters.x; }
	float valueGradientScale() const { return effectParameters.x; }
	float valueScaleHorizontal() const { return effectParameters.x; }
	float valueScaleVertical() const { return effectParameters.y; }
	Vec2 valueScale() const { return {effectParameters.x, effectParameters.y}; }
	float valueMixer() const { return effectParameters.w; }
	Vec2 input0Offset() const { return {inputPixelOffsets.x, inputPixelOffsets.y}; }
	Vec2 input1Offset() const { return {inputPixelOffsets.z, inputPixelOffsets.w}; }

	void SetValueBlur(float pixels) { effectParameters.x = pixels; }
	void SetValueDilate(float pixels) { SetValueScale({pixels, pixels}); }
	void SetValueErode(float pixels) { SetValueScale({pixels, pixels}); }
	void SetValueDisperse(float pixels) { SetValueScale({pixels, pixels}); }
	void SetValueGradientScale(float scale) { effectParameters.x = scale; }
	void SetValueScaleHorizontal(float scale) { effectParameters.x = scale; }
	void SetValueScaleVertical(float scale) { effectParameters.y = scale; }
	void SetValueScale(Vec2 scale) { effectParameters = {scale.x, scale.y, effectParameters.z, effectParameters.w}; }
	void SetValueMixer(float mix) { effectParameters.w = mix; }
	void SetInput0Offset(Vec2 by) { inputPixelOffsets = {by.x, by.y, inputPixelOffsets.z, inputPixelOffsets.w}; }
	void SetInput1Offset(Vec2 by) { inputPixelOffsets = {inputPixelOffsets.x, inputPixelOffsets.y, by.x, by.y}; }
};

namespace CompositeHelpers {
std::vector<Effect> Blur2D(float pixelsW, float pixelsH);
// Appends a blur along one axis. For a wide blur the image is halved until the radius is small, then scaled back.
void effBlurDirection(std::vector<Effect>& effects, float pixels, EffectType blurType);
} // namespace CompositeHelpers
} // namespace Compositing
