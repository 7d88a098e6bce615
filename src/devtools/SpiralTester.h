#pragma once

#include "core/runtime/EngBehavior.h"
#include "engine/render/Camera.h"
#include "extras/lines/LineRenderers_GPU.h"

// Hands a tangled spiral to a line renderer, once, to show how it copes with tight bends and crossings.
class debugSpiral : public EngBehavior {
	COMPONENT(debugSpiral, EngBehavior)

public:
	static std::vector<Vec3> Points(int samples); // all within one unit of the origin

	Ref<Camera> camToLookAt;
	Ref<LineRenderer2D_GPU> line2D;
	int samples = 360;

private:
	void OnStart() override { line2D->UpdateMeshWithWorldPoints(*camToLookAt, Points(samples)); }
};
