#pragma once

#include "extras/lines/LineGenerator3D.h"
#include "extras/lines/LineRendererBase.h"
#include "mesh/MeshData.h"
#include "palette/CurveTypes.h"

// A line that is widened on the CPU, so it must be updated whenever the camera moves. All points must lie in front of
// the camera. Use it with Materials/LineCPU.
class LineRenderer3D_CPU : public LineRendererBase {
	COMPONENT(LineRenderer3D_CPU, LineRendererBase)
public:
	LineCurve laser = LineCurve::Line1;
	float screenLineThickness = 100; // half width in pixels at depth 1

	void UpdateMeshWithWorldPoints(const Camera& viewer, std::span<const Vec3> worldPoints) override;

private:
	void process(const Camera& viewer);

	std::vector<Vec3> screenPoints;
	LineGenerator3D::Line3D line;
	MeshData data;
};
