#pragma once

#include "engine/base/Math.h"

#include <span>

class Camera;
class Material;
class Mesh;
class Texture;

// One draw of a canvas.
struct CanvasItem {
	Mesh* mesh;
	int subMesh;
	Material* material;
	Texture* texture; // read as _MainTex; none: the material's own
	Mat4 toWorld;
};

// What the canvases before this camera show, from the back to the front. Valid until the next call.
std::span<const CanvasItem> CanvasItems(const Camera& camera);
