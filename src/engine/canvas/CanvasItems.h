#pragma once

#include "engine/base/Math.h"

#include <span>

class Camera;
class Material;
class Mesh;
class Texture;

// One draw call of a canvas.
struct CanvasItem {
	Mesh* mesh;
	int subMesh;
	Material* material;
	Texture* texture; // bound as _MainTex; null keeps the material's own
	Mat4 toWorld;
};

// The draw calls of all canvases of this camera, back to front. Valid until the next call.
std::span<const CanvasItem> CanvasItems(const Camera& camera);
