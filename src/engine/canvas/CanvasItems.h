#pragma once

#include "engine/base/Math.h"

#include <span>

class Camera;
class Material;
class Mesh;
class Texture;

// One thing that a canvas draws; `texture` takes the place of the material's main texture when set.
struct CanvasItem {
	Mesh* mesh;
	Material* material;
	Texture* texture;
	Mat4 toWorld;
};

// What the canvases show to a camera, in the order of drawing.
std::span<const CanvasItem> CanvasItems(const Camera& camera);
