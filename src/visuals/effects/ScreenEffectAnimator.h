#pragma once

#include "core/runtime/KeshBehavior.h"
#include "engine/base/Curve.h"
#include "engine/base/Math.h"

class ScreenEffect_Base;

// Plays a full-screen flash: runs three curves over the time 0..1 and feeds them to an effect. The brightness curve
// must end at 0, or the flash stays on screen.
class ScreenEffectAnimator : public KeshBehavior, public IKeshUpdate_UpdateSingle {
	COMPONENT(ScreenEffectAnimator, KeshBehavior)

public:
	void Shoot(); // starts from the beginning, also while it is playing
	bool IsPlaying() const { return active; }

	Vec2 centerLocation; // -1..1 across the screen

protected:
	void OnUpdate() override;

private:
	Ref<ScreenEffect_Base> wave;
	Curve curveScale, curveThickness, curveBrightness;
	float speed = 1; // plays per second
	float lerp = 0;
	bool active = false;
};
