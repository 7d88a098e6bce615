#pragma once

#include "engine/render/Camera.h"
#include "extras/lines/RibbonMesh.h"
#include "mesh/EdgeMesh.h"
#include "mesh/EngMesh.h"
#include "palette/CurveTypes.h"

#include <optional>

class EngUI_Graphic_Vector;

// Draws a vector graphic's outline as laser lines with round ends, just behind a camera's near plane.
class EngUI_LineRenderer : public Component {
	COMPONENT(EngUI_LineRenderer, Component)
public:
	int maxQuadCount = 50; // segments to allocate for; the buffers grow for a longer outline

	// `material` must outlive the renderer. `width` is the half width in world units.
	void Setup(const KeshMaterial& material, ColorSet color, LightningCurve laser, float width, Camera& camera);
	// Rebuilds the lines over the graphic's rectangle on the screen.
	void ProcessNow(const EngUI_Graphic_Vector& graphic);
	// A point of an outline, placed in the last rectangle. The index wraps around.
	Vec3 GetPoint(std::span<const Vec2> points, int index) const;
	// Obsolete, and logs an error: builds the lines without caps, with vertices that neighboring segments share.
	void processConnectedMesh(EdgeMesh& edgeMesh);
	// Removes the lines and frees their materials, until the next Setup.
	void cleanup();

protected:
	void OnDestroyed() override { cleanup(); }

private:
	void FitTo(const EngUI_Graphic_Vector& graphic);
	void processAllDisconnected(EdgeMesh& edgeMesh);
	void AddStrip(const EdgeMesh::Strip& strip);
	void AddCrossSection(Vec3 point, const RibbonMesh::Joint& joint);
	void AddCapTip(Vec3 point, Vec3 outwards, Vec3 dir);
	Vec3 PointInPlane(const EdgeMesh::Strip& strip, int index) const;
	Vec3 SegmentDirection(const EdgeMesh::Strip& strip, int segment) const;

	float laserWidth = 4;
	Ref<Camera> cam3D;
	Vec2 scale{1, 1}, offset; // from the outline's coordinates to the world
	std::optional<EngMesh> umesh;
	RibbonMesh ribbon_;
};

// The same renderer under a second name.
class EngUI_LineRenderer_Local : public EngUI_LineRenderer {
	COMPONENT(EngUI_LineRenderer_Local, EngUI_LineRenderer)
};
