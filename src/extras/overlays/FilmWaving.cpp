#include "extras/overlays/FilmWaving.h"

#include "core/runtime/Tick.h"
#include "engine/objects/Describe.h"
#include "engine/platform/Screen.h"
#include "math/random/ZELNoise.h"

DESCRIBE(FilmWaving, (wavePower, waveSpeed), ())

void FilmWaving::OnStart() {
	origPos = Owner().LocalPosition();
	pixelPower = wavePower * Owner().LocalScale().y / Screen::Height();
}

void FilmWaving::OnUpdate() {
	if (!HasStarted()) return; // enabled during this frame: origPos is not known yet
	timer += Tick::deltaTimeUnscaled() * waveSpeed;
	const float waves = (Cos(waveSpeed * timer * 0.5f) + Cos(timer * waveSpeed * 0.979f)) / 2;
	const float noise = ((ZELNoise::Perlin(1, timer) - 0.5f) + (ZELNoise::Perlin(4.5325f, timer * 1.3231f) - 0.5f)) / 2;
	Owner().SetLocalPosition(origPos + Vec3::Up * (pixelPower * ((waves + noise) / 2)));
}
