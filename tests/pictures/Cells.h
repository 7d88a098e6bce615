// A grid of captioned images, each rendered from its own small scene.
#pragma once

#include "engine/canvas/RectTransform.h"
#include "engine/render/Camera.h"
#include "pictures/Pictures.h"

#include <functional>

class Cells {
public:
	Cells(SheetApp& app, int columns, int rows);

	// `build` creates the scene in front of the camera, which is at the origin, looking along z. It is destroyed
	// afterwards.
	void Add(std::string_view name, const std::function<void(SceneObject& world, Camera& camera)>& build);

private:
	SheetApp& app_;
	Ref<SceneObject> page_;
	Vec2 size_;
	int columns_, count_ = 0;
};
