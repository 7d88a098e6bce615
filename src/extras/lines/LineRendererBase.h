#pragma once

#include "engine/objects/Component.h"
#include "mesh/EngMesh.h"

#include <optional>
#include <span>

class Camera;

// Draws a polyline as a glowing ribbon that faces the camera. The mesh is rebuilt only on request. Its vertices are
// world positions, so the object must stay at the origin, unrotated and unscaled.
class LineRendererBase : public Component {
	COMPONENT(LineRendererBase, Component)
public:
	Ref<Material> lineMaterial;
	ColorSet color = ColorSet::Brown;
	int maxQuadCount = 50; // segments to allocate for; the buffers grow for a longer line

	// With fewer than two points, the previous line stays.
	virtual void UpdateMeshWithWorldPoints(const Camera& viewer, std::span<const Vec3> worldPoints) = 0;
	// Removes the line and frees its materials. The next update creates them again.
	void cleanup();

protected:
	static constexpr Bounds LINE_BOUNDS{{}, {1000, 1000, 1000}};

	// Creates the mesh and its renderer on first use, and sets the lookup texture.
	EngMesh& initMesh(const ZelTexture& texture);
	void OnDestroyed() override { cleanup(); }

private:
	std::optional<KeshMaterial> keshMaterial;
	std::optional<EngMesh> umesh;
};
