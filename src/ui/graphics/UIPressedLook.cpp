#include "ui/graphics/UIPressedLook.h"

#include "engine/objects/Describe.h"
#include "ui/graphics/UIShapeEffect.h"
#include "ui/graphics/UITextMeshExtruder.h"

DESCRIBE(UIPressedLook, (frame, caption, colorAtRest, colorPressed, brightnessAtRest), ())

void UIPressedLook::Light(bool pressed) {
	const ColorSet color = pressed ? colorPressed : colorAtRest;
	if (Alive(caption)) caption->ForceChangeColor(color);
	if (!Alive(frame)) return;
	frame->ForceChangeColor(color);
	frame->MaxShownBrightness = pressed ? 1 : brightnessAtRest;
	frame->ForceUpdateShaders();
}
