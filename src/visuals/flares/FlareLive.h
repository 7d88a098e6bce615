#pragma once

#include "engine/base/Math.h"
#include "palette/ColorSet.h"
#include "palette/CurveTypes.h"
#include "visuals/flares/FlareModes.h"

#include <string>

class FlareMesh;

// One lens-flare element on screen. It fades towards the last requested brightness, and holds a FlareMesh while lit.
struct FlareLive {
	// Brightness per second of game time.
	static constexpr float GlobalFadeInSpeed = 4, GlobalFadeOutSpeed = 4;
	static constexpr float MINIMUM_BRIGHTNESS_TO_SHOW = 1 / 255.0f;

	// Fixed at creation.
	int id = 0;
	std::string refName;
	ColorSet color = ColorSet::Brown;
	LightningCurve lightingType = LightningCurve::Laser1;
	KillMode killMode = KillMode::Immediate;
	BrightnessMode brightnessEffectMode = BrightnessMode::EffectOnly;

	// Set by the owner every frame.
	Vec3 lastKnownWPos;
	float targetScale = 1, flareAngleDeg = 0, targetBrightness = 0;
	Vec4 vignetPower{13, 0.5f, 0, 0};
	bool isGoingToDie = true; // not updated since the last tick

	bool isReleased = false; // the owner has dropped the id
	float curBrightness = 0;
	FlareMesh* flareMesh = nullptr;

	bool IsLit() const { return curBrightness > MINIMUM_BRIGHTNESS_TO_SHOW; }
	void Tick(float gameTick);

private:
	void Fade(float gameTick);
	void Draw();
};
