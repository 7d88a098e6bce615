#include "extras/lines/LightningGenerator.h"

#include "engine/objects/Describe.h"
#include "engine/render/Camera.h"

#include <algorithm>

DESCRIBE(LightningGenerator,
		 (camToLookAt, handlePoints, handleStrength, handleOrientationLerp, lineRendererScreen, lineRendererScreenGPU,
		  lineRendererScreenGPU2D, baseSplineSegments),
		 ())

void LightningGenerator::OnUpdate() {
	if (handlePoints.size() < 2) return;
	updateSplineControlPoints();
	updateScreenLine();
}

void LightningGenerator::updateSplineControlPoints() {
	handleOrientationLerp = Clamp01(handleOrientationLerp);
	const auto tangent = [&](size_t segment, const SceneObject& handle) {
		const Vec3 along = handlePoints[segment + 1]->LocalPosition() - handlePoints[segment]->LocalPosition();
		return Lerp(Normalized(along), handle.Up(), handleOrientationLerp) * handleStrength;
	};
	controlPoints.clear();
	controlPoints.push_back(start().LocalPosition() - tangent(0, start()));
	for (const Ref<SceneObject>& handle : handlePoints) controlPoints.push_back(handle->LocalPosition());
	controlPoints.push_back(end().LocalPosition() + tangent(handlePoints.size() - 2, end()));
	spline.SetKeyArray(controlPoints);
}

void LightningGenerator::updateScreenLine() {
	const int segments = std::max(baseSplineSegments, 1);
	worldPoints.clear();
	for (int i = 0; i <= segments; i++)
		worldPoints.push_back(TransformPoint(Owner().ToWorld(), spline.Evaluate(float(i) / float(segments))));

	LineRendererBase* const renderers[] = {lineRendererScreen.Get(), lineRendererScreenGPU.Get(),
										   lineRendererScreenGPU2D.Get()};
	for (LineRendererBase* renderer : renderers) {
		if (Alive(renderer) && renderer->Owner().ActiveInHierarchy())
			renderer->UpdateMeshWithWorldPoints(*camToLookAt, worldPoints);
	}
}
