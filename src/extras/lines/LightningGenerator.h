#pragma once

#include "core/runtime/KeshBehavior.h"
#include "extras/lines/LineRenderer3D_CPU.h"
#include "extras/lines/LineRenderers_GPU.h"
#include "math/Spline.h"

// A smooth laser arc through a chain of handles, rebuilt every frame. The handles' local positions are read in the
// space of this object. The arc is drawn by each of the three renderers that is set and active.
class LightningGenerator : public KeshBehavior, public IKeshUpdate_UpdateSingle {
	COMPONENT(LightningGenerator, KeshBehavior)
public:
	Ref<Camera> camToLookAt;
	std::vector<Ref<SceneObject>> handlePoints; // nothing is drawn with fewer than two
	float handleStrength = 5;                   // length of the two end tangents
	float handleOrientationLerp = 0; // turns the end tangents from along the chain (0) to the handles' up (1)
	Ref<LineRenderer3D_CPU> lineRendererScreen;
	Ref<LineRenderer3D_GPU> lineRendererScreenGPU;
	Ref<LineRenderer3D_GPU_2D> lineRendererScreenGPU2D;
	int baseSplineSegments = 20;

	SceneObject& start() const { return *handlePoints.at(0); }
	SceneObject& end() const { return *handlePoints.at(handlePoints.size() - 1); }

	void OnUpdate() override;

private:
	void updateSplineControlPoints();
	void updateScreenLine();

	std::vector<Vec3> controlPoints, worldPoints;
	Spline spline;
};
