/*
 * Works out the angle, brightness, scale, vignet and position of a lens flare element and passes
 * them to FlareManager under the element's flareID. Template elements are set up through the
 * chained setters; NewFlare copies their look_ into pooled instances, which a group updates and
 * finally kills. Flicker writes new angles into the instance's own look_, so the template stays as
 * it was set up. Random values hold until the next update with `flickers` set.
 */
#include "visuals/flares/FlareAnimation.h"

#include "engine/base/Random.h"
#include "engine/render/Camera.h"
#include "math/ExtensionsAnimationCurve.h"
#include "math/Lerpers.h"
#include "math/ZELVectors.h"
#include "math/random/ZELRandoms.h"
#include "visuals/flares/FlareManager.h"

using ExtensionsAnimationCurve::EvaluateNULLSafeAdd;
using ExtensionsAnimationCurve::EvaluateNULLSafeMult;

const Curve FlareAnimation::NO_CURVE;

FlareAnimation* FlareAnimation::NewFlare(const FlareAnimation& preset) {
	FlareAnimation* element = Pool().Get();
	element->flareRefName = preset.flareRefName;
	element->look_ = preset.look_;
	element->lastScale = 1;
	element->lastAngle = 0;
	element->lastBrightness = 1;
	// Without this reset, an element without RandomScale would keep the scale noise of its
	// previous use.
	element->scaleNoise_ = 1;
	return element;
}

void FlareAnimation::KillMe(KillMode mode) {
	// Stored first because recycle() reads it to choose how the live flare is released. NewFlare
	// overwrites it on the next use.
	look_.killMode = mode;
	Recycle();
}

void FlareAnimation::recycle() { FlareManager::ReleaseID(flareID, look_.killMode == KillMode::Immediate); }

// --- Per-frame update

void FlareAnimation::updateThisFrame(const FlareUpdateSettings& set, bool flickers) {
	const Camera& camera = *FlareManager::ViewCam();
	const Vec3 light = camera.ToViewport(set.wpos);
	// Viewport 0..1 becomes -1..1: x = 0.75 gives 0.5, and a screen corner is about 1.41 from the
	// center.
	const Vec2 centered{2 * light.x - 1, 2 * light.y - 1};
	const float fromCenter = Length(centered);

	// Has to run first, since the angle, scale and position below read what it draws.
	if (flickers) Flicker();
	UpdateAngle(set, centered);
	UpdateBrightnessAndScale(set, fromCenter);
	lastVignet.x = look_.baseVignet.x;
	// The size gains a quarter of the sharpness: a base of {12, -1.5} gives 1.5 plus the curve.
	lastVignet.y = EvaluateNULLSafeAdd(*look_.curveVignet, fromCenter, look_.baseVignet.y) + lastVignet.x * 0.25f;
	const bool isDisplaced =
		(look_.effectMode & (DistanceFromCenter | VPosOffset)) || (look_.randomEffectMode & RandomPosition);
	const Vec3 position = isDisplaced ? UpdatePosition(camera, light, centered) : set.wpos;

	FlareManager::setupUpdateHelper(
		flareID, flareRefName, look_.overrideColor.value_or(set.overrideColor_maybe_not_used), look_.lightType,
		look_.hdrMode, look_.killMode, position, lastScale, lastAngle, lastBrightness, lastVignet);
}

void FlareAnimation::Flicker() {
	const Vec2 rotation = look_.randomEffectRotation;
	// The relative turn accumulates in baseAngle, the absolute one replaces it. With both modes
	// set, only the relative one runs.
	if (look_.randomEffectMode & RandomRotateRel)
		look_.baseAngle += Random::Range(rotation.x, rotation.y);
	else if (look_.randomEffectMode & RandomRotateAbs)
		look_.baseAngle = Random::Range(rotation.x, rotation.y);
	// Only x counts: 0.2 gives a factor between 0.8 and 1.2.
	if (look_.randomEffectMode & RandomScale)
		scaleNoise_ = 1 + ZELRandoms::RandomRange(-look_.randomEffectScale.x, look_.randomEffectScale.x);
	if (look_.randomEffectMode & RandomPosition) {
		constexpr float GAMMA = 0.74f;
		ZELRandoms::RandomRange_Every2ndNegative_Gamma(randomLastPosition.x, look_.randomEffectPosition.x, GAMMA);
		ZELRandoms::RandomRange_Every2ndNegative_Gamma(randomLastPosition.y, look_.randomEffectPosition.y, GAMMA);
	}
}

void FlareAnimation::UpdateAngle(const FlareUpdateSettings& set, Vec2 centered) {
	lastAngle = look_.baseAngle + set.groupAngleOffset;
	if (look_.effectMode & CenterOrient) lastAngle -= ZELVectors::Angle_Up360CW(Normalized(centered));
}

// Brightness has to be final before the scale, which looks it up in curveScaleByBrightness. A
// flare that its group dims can therefore change size too.
void FlareAnimation::UpdateBrightnessAndScale(const FlareUpdateSettings& set, float fromCenter) {
	lastBrightness =
		EvaluateNULLSafeMult(*look_.curveBrightnessFromCenter, fromCenter, look_.baseBrightness) * set.groupBrightness;
	// customDotAngle maps to 0 and a facing factor of 1 to 1: with 0.97, a factor of 0.985 halves
	// the brightness. The group has already multiplied the factor itself into groupBrightness.
	if (look_.customFadeMode & FadeByDirection)
		lastBrightness *=
			Lerpers::Inverse_Clamp(look_.customDotAngle, 1.0f, set.camDirectionDotForFading_ONE_No_Fading);

	lastScale = EvaluateNULLSafeMult(*look_.curveScaleFromCenter, fromCenter, look_.baseScale) * set.groupGlobalScale;
	lastScale *= scaleNoise_;
	lastScale *=
		EvaluateNULLSafeMult(*look_.curveScaleByBrightness, lastBrightness, look_.customScaleByBrightnessModifier);
}

// `light` is in viewport coordinates, `centered` is the same point in -1..1. Returns a world position.
Vec3 FlareAnimation::UpdatePosition(const Camera& camera, Vec3 light, Vec2 centered) const {
	Vec2 point{light.x, light.y};
	// With the light at x = 0.75, centered.x is 0.5: a multiplier of 0.5 gives 0.75 again, and
	// -0.4 gives 0.3, on the other side of the center.
	if (look_.effectMode & DistanceFromCenter) point = centered * look_.effDistance2CenterMultiplier + Vec2{0.5f, 0.5f};
	if (look_.effectMode & VPosOffset) // by itself it moves the point in -1..1, though the result counts as 0..1
		point = (look_.effectMode & DistanceFromCenter ? point : centered) + look_.effVPosOffset;
	if (look_.randomEffectMode & RandomPosition) point += randomLastPosition;
	// The light's own depth is kept, so only the place on the screen moves.
	return camera.FromViewport({point.x, point.y, light.z});
}

// --- Setting up a template element

FlareAnimation& FlareAnimation::setColor(ColorSet color) {
	look_.overrideColor = color;
	return *this;
}

FlareAnimation& FlareAnimation::setLighting(LightningCurve type) {
	look_.lightType = type;
	return *this;
}

FlareAnimation& FlareAnimation::setBrightnessMode(BrightnessMode mode) {
	look_.hdrMode = mode;
	return *this;
}

FlareAnimation& FlareAnimation::setKillMode(KillMode mode) {
	look_.killMode = mode;
	return *this;
}

// Sets curve and base together, so a later setScale drops the curve. Only the curve's address is
// kept, so it must outlive the template and its copies.
FlareAnimation& FlareAnimation::setCurveScaleFromCenter(const Curve& curve, float scale) {
	look_.curveScaleFromCenter = &curve;
	look_.baseScale = scale;
	return *this;
}

FlareAnimation& FlareAnimation::setCurveBrightnessFromCenter(const Curve& curve, float brightness) {
	look_.curveBrightnessFromCenter = &curve;
	look_.baseBrightness = brightness;
	return *this;
}

FlareAnimation& FlareAnimation::setAngle(float degrees) {
	look_.baseAngle = degrees;
	return *this;
}

FlareAnimation& FlareAnimation::setAnimVignet(const Curve& curve, Vec2 vignet) {
	look_.curveVignet = &curve;
	look_.baseVignet = vignet;
	return *this;
}

FlareAnimation& FlareAnimation::setCurveScale2Brightness(const Curve& curve, float modifier) {
	look_.curveScaleByBrightness = &curve;
	look_.customScaleByBrightnessModifier = modifier;
	return *this;
}

FlareAnimation& FlareAnimation::setFadeMode(int mode, float value) {
	look_.customFadeMode |= mode;
	if (mode & FadeByDirection) look_.customDotAngle = value;
	return *this;
}

FlareAnimation& FlareAnimation::setPositionEffect(int mode, float value) {
	// Assigns where setFadeMode and setRandomEffect add, so it clears a VPosOffset set earlier.
	// Call setVPositionOffset after it.
	look_.effectMode = mode;
	if (mode & DistanceFromCenter) look_.effDistance2CenterMultiplier = value;
	return *this;
}

FlareAnimation& FlareAnimation::setVPositionOffset(Vec2 offset) {
	look_.effectMode |= VPosOffset;
	look_.effVPosOffset = offset;
	return *this;
}

FlareAnimation& FlareAnimation::setRandomEffect(int mode, Vec2 range) {
	// Modes add up over several calls, but the two rotation modes share one range, and the later
	// call sets it.
	look_.randomEffectMode |= mode;
	if (mode == RandomRotateRel || mode == RandomRotateAbs) look_.randomEffectRotation = range;
	if (mode == RandomScale) look_.randomEffectScale = range;
	if (mode == RandomPosition) look_.randomEffectPosition = range;
	return *this;
}
