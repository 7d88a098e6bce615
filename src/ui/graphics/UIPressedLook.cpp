#include "ui/graphics/UIPressedLook.h"

#include "engine/objects/Describe.h"
#include "ui/graphics/UIShapeEffect.h"

DESCRIBE(UIPressedLook, (frame, colorAtRest, colorPressed, brightnessAtRest), ())

void UIPressedLook::Light(bool pressed) {
	if (!Alive(frame)) return;
	frame->ForceChangeColor(pressed ? colorPressed : colorAtRest);
	frame->MaxShownBrightness = pressed ? 1 : brightnessAtRest;
	frame->ForceUpdateShaders();
}
