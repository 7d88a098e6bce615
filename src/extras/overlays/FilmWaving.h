#pragma once

#include "core/runtime/KeshBehavior.h"
#include "engine/base/Math.h"

// Makes an image drift slowly up and down, like film in a projector.
class FilmWaving : public KeshBehavior, public IKeshUpdate_UpdateSingle {
	COMPONENT(FilmWaving, KeshBehavior)
public:
	float wavePower = 5; // in pixels, for an object as high as the screen
	float waveSpeed = 1;

	void OnUpdate() override;

private:
	void OnStart() override;

	Vec3 origPos;
	float pixelPower = 0;
	float timer = 1245.9724f;
};
