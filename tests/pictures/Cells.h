// A sheet of many small pictures with their names, each a little world of its own.
#pragma once

#include "engine/canvas/RectTransform.h"
#include "engine/render/Camera.h"
#include "pictures/Pictures.h"

#include <functional>

class Cells {
public:
	Cells(SheetApp& app, int columns, int rows);

	// `build` puts things in front of the camera, which stands at the origin and looks ahead. They are gone afterwards.
	void Add(std::string_view name, const std::function<void(SceneObject& world, Camera& camera)>& build);

private:
	SheetApp& app_;
	Ref<SceneObject> page_;
	Vec2 size_;
	int columns_, count_ = 0;
};
