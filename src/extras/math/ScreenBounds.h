// The screen rectangle of an object's bounding box.
#pragma once

#include "engine/base/Math.h"

class Camera;
class Mesh;
class SceneObject;

namespace Stuff {

// The viewport rectangle that a box covers. False if it is off screen or closer than the near plane.
bool CalcOnScreenBox(const Camera& cam, const SceneObject& obj, const Bounds& bounds, Rect& rect);
bool getViewportRectangle(const SceneObject& obj, const Bounds& bounds, Rect& rect); // for the game camera
bool GetGUIRectangle(const SceneObject& obj, const Mesh& sharedMesh, Rect& rect);

} // namespace Stuff
