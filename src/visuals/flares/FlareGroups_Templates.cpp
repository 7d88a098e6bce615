// The three lens flares of the game. Their meshes and curves are authored in assets/Prefabs/Flares.
#include "visuals/flares/FlareGenerator.h"
#include "visuals/flares/FlareGroups.h"

using enum LightningCurve;
using enum FlareAnimation::CurveFadeMode;
using enum FlareAnimation::PositionEffectMode;
using enum FlareAnimation::RandomEffectMode;

// A rotation range that turns an element by so many half streaks of a mesh at each flicker, which makes it shimmer.
static Vec2 HalfSteps(float count, std::string_view mesh) {
	// With equal ends the random range yields a fixed step: for a half angle of 9 degrees and a
	// count of 1, RandomRotateRel adds 9 degrees at each flicker. A name without a mesh throws.
	const float degrees = count * FlareGenerator::GetHalfAngleStepBetweenStreaks(mesh);
	return {degrees, degrees};
}

void FlareGroups::initSingleton() {
	initGroup_NearClipLaser();
	initGroup_PowerUp();
	initFullscreenHit();
}

FlareGroupTemplate& FlareGroups::AddTemplate(std::string_view name) {
	// The deque keeps this reference, and the template pointers of living groups, valid as more
	// templates are appended.
	FlareGroupTemplate& group = flareGroups.emplace_back();
	group.groupName = name;
	return group;
}

// clang-format off
void FlareGroups::initGroup_NearClipLaser() {
	// The bloom below is the one HDRFlare element in these templates. While it is lit, FlareLive
	// adds its brightness to the global sum, which brings up the burn ring.
	FlareGroupTemplate& group = AddTemplate(GroupName_NearClipLaser);
	group.SetPreset_BrightnessNoise();

	// The star on the light itself.
	group.AddPreSetFlare("streak").setLighting(Laser2).setBrightShader().setScale(0.33f).setAngle(45)
		.setCurveBrightnessFromCenter(curveSmoothFadeOut, 1).setCurveScale2Brightness(curveScale2Brightness, 1)
		.setRandomEffect(RandomScale, {0.2f, 0.2f});
	// About half the size of the first streak and turned 91 degrees from it. Each draws its own
	// scale noise, so the two pulse independently.
	group.AddPreSetFlare("streak").setLighting(Laser1).setBrightShader().setScale(0.16f).setAngle(-46)
		.setCurveBrightnessFromCenter(curveSmoothFadeOut, 1).setCurveScale2Brightness(curveScale2Brightness, 1)
		.setRandomEffect(RandomScale, {0.2f, 0.2f});
	group.AddPreSetFlare("fogstar").setLighting(Laser3).setScale(0.6f)
		.setCurveBrightnessFromCenter(curveSmoothFadeOutSlow, 1).setCurveScale2Brightness(curveScale2Brightness, 1)
		.setRandomEffect(RandomRotateRel, HalfSteps(40, "star")); // which has as many streaks

	AddGhosts(group);

	// The glare, only when the beam hits the camera head-on.
	group.AddPreSetFlare("bloom").setLighting(GlowSmooth).setBrightnessMode(BrightnessMode::HDRFlare).setScale(0.39f)
		.setCurveBrightnessFromCenter(curveSmoothFadeOutSlow, 0.7f).setCurveScale2Brightness(curveScale2BrightnessSlow, 1)
		.setFadeMode(FadeByDirection, 0.9999f).setRandomEffect(RandomScale, {0.1f, 0});
	// Appears later than the bloom: at a facing factor of 0.99995 the bloom's fade is at one half
	// and this one's still at 0.
	group.AddPreSetFlare("ana").setLighting(Laser1).setBrightShader().setColor(ColorSet::Gray).setScale(0.6f)
		.setBrightness(0.6f).setAngle(0).setFadeMode(FadeByDirection, 0.99995f);
	// The two setRandomEffect calls add up, each with its own range. The angle is drawn afresh
	// from -10..10 and doesn't accumulate.
	group.AddPreSetFlare("scanlinenoise").setLighting(Secondary2).setBrightness(0.31f)
		.setFadeMode(FadeByDirection, 0.99995f)
		.setRandomEffect(RandomRotateAbs, {-10, 10}).setRandomEffect(RandomPosition, {0.1f, 0.3f});
}

// Reflections inside the lens, strung along the line from the light through the screen center.
void FlareGroups::AddGhosts(FlareGroupTemplate& group) const {
	// With the light at x = 0.75 this sits at 0.55, a fifth of the way from the center to the
	// light. Its base scale stays 1, so the 0.2 sets its size.
	group.AddPreSetFlare("dot").setPositionEffect(DistanceFromCenter, 0.1f).setLighting(GlowWide).setColor(ColorSet::Gray)
		.setCurveBrightnessFromCenter(curveSmoothFadeOutSlow, 0.51f).setCurveScale2Brightness(curveScale2Brightness, 0.2f);
	group.AddPreSetFlare("dot").setPositionEffect(DistanceFromCenter, 0.3f).setLighting(GlowSmooth)
		.setCurveScaleFromCenter(curveLinearUp, 0.05f)
		.setCurveBrightnessFromCenter(curveSmoothFadeOutSlow, 0.81f).setCurveScale2Brightness(curveScale2Brightness, 0.3f);
	// The vignet's size comes to -1.5 + 12 / 4 = 1.5 plus the curve.
	group.AddPreSetFlare("dot").setPositionEffect(DistanceFromCenter, -0.4f).setLighting(GlowWide)
		.setCurveScaleFromCenter(curveLinearUp, 0.2f).setBrightness(0.36f)
		.setCurveScale2Brightness(curveScale2Brightness, 1).setAnimVignet(animVignetLocation, {12, -1.5f});
	// Here the vignet's size is -2.5 + 3 = 0.5 plus the curve, a smaller disc.
	group.AddPreSetFlare("dot").setPositionEffect(DistanceFromCenter, -0.2f).setLighting(GlowSmooth).setColor(ColorSet::Gray)
		.setCurveScaleFromCenter(curveLinearUp, 0.1f).setBrightness(0.53f)
		.setCurveScale2Brightness(curveScale2Brightness, 1).setAnimVignet(animVignetLocation, {12, -2.5f});
	// Its middle leaves the screen once the light is more than 1 / 1.4 = 0.71 from the center
	// along either axis.
	group.AddPreSetFlare("dotring2").setPositionEffect(DistanceFromCenter, -1.4f).setLighting(Laser2)
		.setCurveScaleFromCenter(curveLinearUpFast, 0.58f).setCurveBrightnessFromCenter(animOutsideAppear, 0.5f)
		.setAnimVignet(animVignetLocation, {7, 0});
	group.AddPreSetFlare("blobs").setPositionEffect(DistanceFromCenter, -1.9f).setLighting(GlowSmooth)
		.setCurveScaleFromCenter(curveLinearUpFast, 0.4f).setCurveBrightnessFromCenter(animSmoothCenterInOut, 0.14f)
		.setRandomEffect(RandomRotateRel, HalfSteps(1, "blobs")).setAnimVignet(animVignetLocation, {7, 1});
	// The light itself would be at 0.5, so 1.48 lies almost three times as far out on the same
	// side: a light at x = 0.75 puts it at 1.24, off the screen.
	group.AddPreSetFlare("blobs").setPositionEffect(DistanceFromCenter, 1.48f).setLighting(GlowWide).setColor(ColorSet::Gray)
		.setCurveScaleFromCenter(curveLinearUpFast, 0.43f).setCurveBrightnessFromCenter(animOutsideAppearTight, 0.27f)
		.setRandomEffect(RandomRotateRel, HalfSteps(1, "blobs"));
}

void FlareGroups::initGroup_PowerUp() {
	FlareGroupTemplate& group = AddTemplate(GroupName_PowerUp);
	group.SetPreset_BrightnessNoise();
	// The streaks have half the scales of the laser's. No element here has a brightness curve over
	// the distance from the center, so the flare isn't dimmed toward the screen edge.
	group.AddPreSetFlare("streak").setLighting(Laser2).setBrightShader().setScale(0.165f).setAngle(45)
		.setCurveScale2Brightness(curveScale2Brightness, 1).setRandomEffect(RandomScale, {0.2f, 0.2f});
	group.AddPreSetFlare("streak").setLighting(Laser1).setBrightShader().setScale(0.08f).setAngle(-46)
		.setCurveScale2Brightness(curveScale2Brightness, 1).setRandomEffect(RandomScale, {0.2f, 0.2f});
	group.AddPreSetFlare("fogstar").setLighting(Laser3).setScale(0.6f)
		.setCurveScale2Brightness(curveScale2Brightness, 1).setRandomEffect(RandomRotateRel, HalfSteps(40, "fogstar"));
}

void FlareGroups::initFullscreenHit() {
	// The multiplier 0 centers the ring whatever wpos is passed. Red wins over the Gray from
	// UpdateHDREffect, whose facing factor of 1 also passes the fade in full.
	AddTemplate(GroupName_FullScreenBurn).AddPreSetFlare("screenring")
		.setPositionEffect(DistanceFromCenter, 0).setLighting(GlowSmooth).setColor(ColorSet::Red)
		.setScale(0.35f).setBrightness(0.11f).setFadeMode(FadeByDirection, 0.9999f)
		.setRandomEffect(RandomRotateRel, HalfSteps(1, "screenring"));
}
// clang-format on
