/*
 * Keeps a quad as large as the camera's view at the depth where the quad started.
 */
#include "extras/mesh/ScaleToViewport.h"

#include "engine/objects/Describe.h"
#include "ui/screens/ViewportManager.h"

DESCRIBE(ScaleToViewport, (bottomLeftCorner, cam), ())

void ScaleToViewport::OnStart() {
	if (!Alive(cam) && Owner().Parent()) cam = Owner().Parent()->Find<Camera>();
	originalDistance = Owner().LocalPosition().z;
}

void ScaleToViewport::OnLastUpdate() {
	// Tried again in each update while no camera is alive.
	if (!Alive(cam) && ViewportManager::GetView(0)) cam = ViewportManager::GetView(0)->viewCamera;
	if (!Alive(cam)) return;
	const Vec2 half = cam->HalfView(originalDistance);
	// A corner origin must sit at the view's bottom left, half a view from the middle.
	const Vec2 origin = bottomLeftCorner ? -half : Vec2();
	Owner().SetLocalScale({2 * half.x, 2 * half.y, 1});
	Owner().SetLocalPosition({origin.x, origin.y, originalDistance});
}
