#pragma once

#include "visuals/effects/ScreenEffects.h"

// A static grid of lines over the whole view.
class ScreenEffect_Grid : public ScreenEffect_Base {
	COMPONENT(ScreenEffect_Grid, ScreenEffect_Base)
	void requestedMeshNow(MeshData& mesh) override;

	float lineWidth = 2;
	int uCount = 20, vCount = 20;
};
