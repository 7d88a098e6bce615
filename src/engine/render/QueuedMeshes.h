// Meshes that are drawn for one frame, without a scene object.
#pragma once

#include "engine/render/Material.h"
#include "engine/render/Mesh.h"

#include <span>

// Every camera that sees `layer` draws the first sub-mesh in this frame, sorted with its renderers but never culled.
void DrawMeshThisFrame(const Ref<Mesh>& mesh, const Mat4& toWorld, const Ref<Material>& material, int layer);

struct QueuedMesh {
	Ref<Mesh> mesh;
	Mat4 toWorld;
	Ref<Material> material;
	int layer;
};
std::span<const QueuedMesh> QueuedMeshes(); // of this frame
