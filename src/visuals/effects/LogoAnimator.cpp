/*
 * Runs two independent animations of the title: its flight and its highlight. Show and Hide only
 * choose a direction; OnUpdate then moves currentLerpPosition through Fly, and UpdatePlacement
 * turns that number into position, rotation, tilt and visibility. The highlight's phases advance
 * on every update, also without a flight. OnStart sets up the materials before it hands them to
 * the renderers and draws the first glow.
 */
#include "visuals/effects/LogoAnimator.h"

#include "core/runtime/ScreenResizer.h"
#include "core/runtime/Tick.h"
#include "engine/objects/Describe.h"
#include "game/flow/GameManager.h"
#include "math/ExtensionsVectors.h"
#include "math/Lerpers.h"

DESCRIBE(LogoAnimator,
		 (glowColor, glowFalloff, metalColor, metalFalloff, animRoot, flyShowLocation, flyHideLocation, logoFlySpeed,
		  logoShowHideAngle_43, logoShowHideAngle_216, tformLogoAngle, logoScaleOn43, logoScaleOn216,
		  allLogoMeshRenderers, glowBrightSpotMovingRange, glowBrightSpeed, glowEdgeReflectionCubeRotationSpeed,
		  glowCenterGlowFalloff),
		 ())

namespace {
constexpr float HALF_WIDTH = 107.61f;   // of the lettering, in its own units
constexpr float GLOW_HEIGHT = 3.4f;     // of the highlight above the view axis, in meters
constexpr float GLOW_SWAY_SPEED = 0.1f; // of its slow movement in depth, in radians per second
} // namespace

void LogoAnimator::OnStart() {
	animRoot->SetLocalScale(Vec3::One *
							Lerp(logoScaleOn43, logoScaleOn216, ScreenResizer::CalcLerp4Aspect_NarrowWide01()));
	// The lettering starts at x = 0, so this puts its middle on the root, around which it is
	// scaled and turned.
	animRoot->Children().front()->SetLocalPosition({-HALF_WIDTH, 0, 0});

	materials_.Setup(metalColor, metalFalloff, glowColor, glowFalloff);
	for (MeshRenderer* renderer : Owner().AllBelow<MeshRenderer>()) {
		const SceneObject& object = renderer->Owner();
		if (object.ActiveInHierarchy() && object.name.find("_Laser") != std::string::npos)
			renderer->materials = {materials_.clonedGlowMats[0]};
	}
	UpdatePlacement();
	UpdateGlow();
}

void LogoAnimator::ForceHide() {
	// A flight still under way would otherwise move the title away from 1 on the next update.
	animDirection = AnimDirection::None;
	currentLerpPosition = 1;
	UpdatePlacement();
}

void LogoAnimator::OnUpdate() {
	const float seconds = Tick::fDeltaUnpausedTick();
	if (animDirection != AnimDirection::None) Fly(seconds);
	// A phase kept within one turn has the same cosine but doesn't lose float precision as the
	// menu stays open.
	sweepAngle_ = ZELMathf::ModRadCircle(sweepAngle_ + glowBrightSpeed * seconds);
	swayAngle_ = ZELMathf::ModRadCircle(swayAngle_ + GLOW_SWAY_SPEED * seconds);
	UpdateGlow();
}

void LogoAnimator::Fly(float seconds) {
	const bool leaves = animDirection == AnimDirection::GoOut;
	// Only leaving is faster in a tutorial level: at 0.3 flights per second it takes about 1.1
	// instead of 3.3 seconds.
	const float leavingSpeed = GameManager::SummedScores().isTutorialLevel ? 3 * logoFlySpeed : logoFlySpeed;
	currentLerpPosition = Clamp01(currentLerpPosition + (leaves ? leavingSpeed : -logoFlySpeed) * seconds);
	// The clamp yields exactly 0 or 1 at the ends, so this comparison can't miss the arrival.
	if (currentLerpPosition == (leaves ? 1 : 0)) animDirection = AnimDirection::None;
	UpdatePlacement();
}

void LogoAnimator::UpdatePlacement() {
	const float hidden = Lerpers::SmoothStep01(currentLerpPosition);
	animRoot->SetLocalPosition(Lerp(flyShowLocation->LocalPosition(), flyHideLocation->LocalPosition(), hidden));
	animRoot->SetLocalRotation(Slerp(flyShowLocation->LocalRotation(), flyHideLocation->LocalRotation(), hidden));

	const Vec2 tilt = Lerp(logoShowHideAngle_43, logoShowHideAngle_216, ScreenResizer::CalcLerp4Aspect_NarrowWide01());
	tformLogoAngle->SetLocalRotation(AngleAxis(ExtensionsVectors::LerpRange(tilt, hidden), Vec3::Right));

	for (const Ref<MeshRenderer>& renderer : allLogoMeshRenderers) renderer->SetEnabled(hidden < 1);
}

// The metal's reflections turn with the distance that the highlight has traveled.
void LogoAnimator::UpdateGlow() {
	static const Property GLOW_POSITION("_GlowPosition"), ROTATION("_RotationRad");
	if (materials_.clonedGlowMats.empty()) return;
	// The cosine slows the highlight at both ends. With the default range, phase 0 gives x = 12
	// and half a turn gives x = -12.
	const float x = Lerpers::LinearRemap2OtherRange(Cos(sweepAngle_), -1, 1, glowBrightSpotMovingRange.x,
													glowBrightSpotMovingRange.y);
	// The absolute distance keeps the rotation going one way when the highlight turns back. One
	// sweep over 24 units at 0.2 adds 4.8 radians.
	diffuseAngle =
		ZELMathf::ModRadCircle(diffuseAngle + std::abs(x - prevpingpong) * glowEdgeReflectionCubeRotationSpeed);
	prevpingpong = x;

	materials_.clonedGlowMats[0]->Set(GLOW_POSITION,
									  Vec4{x, GLOW_HEIGHT, Cos(swayAngle_) * 0.2f, glowCenterGlowFalloff});
	Material& metal = *materials_.materialGameLogoOriginal;
	metal.Set(ROTATION, diffuseAngle);
	metal.Set(GLOW_POSITION, Vec4{x, 1, 0, glowCenterGlowFalloff});
}
