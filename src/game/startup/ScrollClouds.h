#pragma once

#include "core/runtime/KeshBehavior.h"
#include "engine/canvas/RawImage.h"

// Scrolls the repeating texture of an image at a constant speed.
class ScrollClouds : public KeshBehavior, public IKeshUpdate_UpdateSingle {
	COMPONENT(ScrollClouds, KeshBehavior)

	void OnStart() override;
	void OnUpdate() override;

	Ref<RawImage> cloudImage;
	float xSpeed = 1, ySpeed = 0.5f; // texture widths and heights per second
};
