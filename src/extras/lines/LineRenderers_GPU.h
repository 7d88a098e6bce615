// Lines that the vertex shader widens: six vertices and four triangles per segment. They face any camera without being
// rebuilt.
#pragma once

#include "extras/lines/LineRendererBase.h"
#include "extras/lines/RibbonMesh.h"
#include "palette/CurveTypes.h"

// Has mitered joints. Use it with Materials/LineGPU.
class LineRenderer3D_GPU : public LineRendererBase {
	COMPONENT(LineRenderer3D_GPU, LineRendererBase)
public:
	LightningCurve laser = LightningCurve::Laser1;
	float laserWidth = 4; // times the material's _Scale: the half width in world units

	void UpdateMeshWithWorldPoints(const Camera& viewer, std::span<const Vec3> worldPoints) override;

protected:
	// Fills the mesh from at least two points.
	virtual void process(std::span<const Vec3> points, Mesh& mesh);
	void BuildRibbon(std::span<const Vec3> points, float push, Mesh& mesh);

private:
	RibbonMesh ribbon_;
};

// Gives each vertex a point further along its segment instead of directions, so joints are not mitered. Use it with
// Materials/LineGPU_2D.
class LineRenderer3D_GPU_2D : public LineRenderer3D_GPU {
	COMPONENT(LineRenderer3D_GPU_2D, LineRenderer3D_GPU)
protected:
	void process(std::span<const Vec3> points, Mesh& mesh) override;

private:
	std::vector<Vec4> farPoints_;
};

// The mitered line with bounds of half the size, for developer tools. Use it with Materials/LineGPU.
class LineRenderer2D_GPU : public LineRenderer3D_GPU {
	COMPONENT(LineRenderer2D_GPU, LineRenderer3D_GPU)
protected:
	void process(std::span<const Vec3> points, Mesh& mesh) override;
};
