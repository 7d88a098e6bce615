/*
 * Advances three endless animations by one step per update. Each keeps its own phase or angle and
 * writes an absolute position or rotation from it, so changes made to those by other code are
 * overwritten.
 */
#include "ui/controls/Decorations.h"

#include "core/runtime/DeviceInfo.h"
#include "core/runtime/Tick.h"
#include "engine/objects/Describe.h"
#include "math/ZELMathf.h"

DESCRIBE(UIBouncer, (myTform, bounceDirection, mirroredTime, bounceFrequency2, bounceAmount2, delayBetweenBounces2), ())
DESCRIBE(GUI_GearRotator, (speed, linkedGear, myTeethCount, linkedTeethCount, linkedAngleOffset), ())
DESCRIBE(GUI_ZRotator, (speed), ())

void UIBouncer::OnStart() {
	if (myTform == nullptr) myTform = &dynamic_cast<RectTransform&>(Owner());
	// Every later offset is measured from this position, so the rectangle must be in place before
	// the start.
	origPosition = myTform->AnchoredPosition();
}

float UIBouncer::Offset() const {
	const float amount = mirroredTime ? -bounceAmount2 : bounceAmount2;
	// The cosine is equal at 0 and 1, so the swing ends where it began and rests there. With an
	// amount of 3, Centered goes from 3 to -3 and back, ToRight from 6 to 0 and back, ToLeft from
	// -6 to 0 and back.
	const float swing = amount * Cos(ZELMathf::F_PI2 * bounceTimer01);
	switch (bounceDirection) {
	case BounceDirection::ToLeft: return -swing - amount;
	case BounceDirection::ToRight: return swing + amount;
	default: return swing;
	}
}

void UIBouncer::OnUpdate() {
	if (!Alive(myTform)) return;
	const float delta = Tick::deltaTimeUnscaled();
	if (currentMode == BounceMode::Delay) {
		delayTimer += delta;
		if (delayTimer < delayBetweenBounces2) return;
		bounceTimer01 += delayTimer - delayBetweenBounces2;
		delayTimer = 0;
		currentMode = BounceMode::Bounce;
	}
	bounceTimer01 += bounceFrequency2 * delta;
	if (bounceTimer01 >= 1) {
		delayTimer += bounceTimer01 - 1;
		bounceTimer01 = 0;
		currentMode = BounceMode::Delay;
	}
	myTform->SetAnchoredPosition(origPosition + Vec2{Offset(), 0});
}

void GUI_GearRotator::OnUpdate() {
	angle = ZELMathf::Mod(angle + DeviceInfo::fFrameTimeForFPS() * speed, 360.0f);
	Owner().SetLocalRotation(Euler({0, 0, angle}));
	if (!Alive(linkedGear) || linkedTeethCount == 0) return;
	// 10 teeth driving 20 turn the linked gear at half speed, the opposite way. When the angle
	// wraps at 360, that gear jumps by 180 degrees, exactly 10 of its teeth, so evenly spaced
	// teeth look unchanged.
	const float ratio = float(myTeethCount) / float(linkedTeethCount);
	linkedGear->SetLocalRotation(Euler({0, 0, -(linkedAngleOffset + angle) * ratio}));
}

void GUI_ZRotator::OnUpdate() {
	angle = ZELMathf::Mod(angle + DeviceInfo::fFrameTimeForFPS() * speed, 360.0f);
	Owner().SetLocalRotation(Euler({0, 0, angle}));
}
