#pragma once

#include "core/containers/Recyclable.h"
#include "engine/base/Curve.h"
#include "palette/CurveTypes.h"
#include "visuals/flares/FlareModes.h"
#include "visuals/flares/FlareUpdateSettings.h"

#include <optional>

class Camera;

// One element of a lens flare: a streak, a halo or a ghost. Each frame it turns its group's settings into the position,
// size and brightness of one live flare.
//
// "From center" curves are evaluated at the light's distance from the screen center, which is 1 in the middle of a
// screen edge. Curves are borrowed from FlareGroups.
class FlareAnimation : public Pooled<FlareAnimation> {
public:
	enum CurveFadeMode { NoFade = 0, FadeByDirection = 2, FadeByDistance = 4 /* has no effect */ };
	enum PositionEffectMode {
		ExactLocation = 0,
		DistanceFromCenter = 1, // on the line from the screen center through the light
		VPosOffset = 2,
		CenterOrient = 4,    // turns with the light's direction from the screen center
		FadeWipeOutValue = 8 // has no effect
	};
	enum RandomEffectMode {
		NoRandom = 0,
		RandomRotateRel = 1,
		RandomRotateAbs = 2,
		RandomScale = 4,
		RandomPosition = 8
	};

	// A pooled copy of a template element.
	static FlareAnimation* NewFlare(const FlareAnimation& preset);
	void updateThisFrame(const FlareUpdateSettings& set, bool flickers);
	void KillMe(KillMode mode);
	void recycle();

	// --- Setting up a template element

	FlareAnimation& setColor(ColorSet color);
	FlareAnimation& setLighting(LightningCurve type);
	FlareAnimation& setBrightShader() { return setBrightnessMode(BrightnessMode::SuperBright); }
	FlareAnimation& setBrightnessMode(BrightnessMode mode);
	FlareAnimation& setKillMode(KillMode mode);
	FlareAnimation& setScale(float scale) { return setCurveScaleFromCenter(NO_CURVE, scale); }
	FlareAnimation& setCurveScaleFromCenter(const Curve& curve, float scale);
	FlareAnimation& setBrightness(float brightness) { return setCurveBrightnessFromCenter(NO_CURVE, brightness); }
	FlareAnimation& setCurveBrightnessFromCenter(const Curve& curve, float brightness);
	FlareAnimation& setAngle(float degrees);
	// Crops the element to a disc around the screen center: x is the sharpness of its edge, y + curve its size.
	FlareAnimation& setAnimVignet(const Curve& curve, Vec2 vignet);
	// Scales the element by a curve over its own brightness.
	FlareAnimation& setCurveScale2Brightness(const Curve& curve, float modifier);
	// For FadeByDirection, `value` is the facing factor at which the element starts to appear.
	FlareAnimation& setFadeMode(int mode, float value);
	// For DistanceFromCenter, a `value` of 0 is the screen center, 0.5 the light, and negative the opposite side.
	FlareAnimation& setPositionEffect(int mode, float value);
	FlareAnimation& setVPositionOffset(Vec2 offset);
	// A combination of modes turns them on without setting a range.
	FlareAnimation& setRandomEffect(int mode, Vec2 range);

	std::string flareRefName;

	// The values of the last update.
	float lastScale = 1, lastAngle = 0, lastBrightness = 1;
	Vec2 lastVignet;

private:
	static const Curve NO_CURVE;

	// Everything that an instance copies from its template.
	struct Look {
		std::optional<ColorSet> overrideColor;
		LightningCurve lightType = LightningCurve::Laser2;
		KillMode killMode = KillMode::Immediate;
		BrightnessMode hdrMode = BrightnessMode::EffectOnly;
		const Curve* curveScaleFromCenter = &NO_CURVE;
		const Curve* curveBrightnessFromCenter = &NO_CURVE;
		const Curve* curveVignet = &NO_CURVE;
		const Curve* curveScaleByBrightness = &NO_CURVE;
		float baseScale = 1;
		float baseAngle = 1; // in degrees
		float baseBrightness = 1;
		float customScaleByBrightnessModifier = 1;
		Vec2 baseVignet;
		int customFadeMode = NoFade;
		float customDotAngle = 0.97f;
		int effectMode = ExactLocation;
		Vec2 effVPosOffset;
		float effDistance2CenterMultiplier = 0;
		int randomEffectMode = NoRandom;
		Vec2 randomEffectPosition, randomEffectRotation, randomEffectScale;
	};

	void Flicker(); // draws new random values
	void UpdateAngle(const FlareUpdateSettings& set, Vec2 centered);
	void UpdateBrightnessAndScale(const FlareUpdateSettings& set, float fromCenter);
	Vec3 UpdatePosition(const Camera& camera, Vec3 light, Vec2 centered) const;

	Look look_;
	int flareID = 0;
	Vec2 randomLastPosition;
	float scaleNoise_ = 1;
};
