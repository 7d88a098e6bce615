/*
 * Once Shoot has started it, advances a playback time and passes the values of three curves at
 * that time to the effect, as long as the effect is alive.
 */
#include "visuals/effects/ScreenEffectAnimator.h"

#include "core/runtime/DeviceInfo.h"
#include "engine/objects/Describe.h"
#include "visuals/effects/ScreenEffects.h"

DESCRIBE(ScreenEffectAnimator, (wave, curveScale, curveThickness, curveBrightness, speed), ())

void ScreenEffectAnimator::Shoot() {
	lerp = 0;
	active = true;
}

void ScreenEffectAnimator::OnUpdate() {
	if (!active) return;
	lerp += speed * DeviceInfo::fFrameTimeForFPS(); // by frames, so a slow frame can't swallow the flash
	if (Alive(wave)) {
		wave->SetLocation(centerLocation);
		wave->UpdateValues(curveScale.Evaluate(lerp), curveThickness.Evaluate(lerp), curveBrightness.Evaluate(lerp));
	}
	// Checked after the update, so the effect gets one update past 1; checking earlier would
	// freeze the flash shortly before its end.
	active = lerp <= 1;
}
