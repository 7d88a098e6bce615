#include "devtools/ScanlineQuad.h"

#include "engine/objects/Describe.h"
#include "engine/render/Renderer.h"
#include "ui/screens/ViewportManager.h"

DESCRIBE(debug_SetScanlines, (bottomLeftCorner, cam), ())

void debug_SetScanlines::OnStart() {
	if (!Alive(cam) && Owner().Parent()) cam = Owner().Parent()->Find<Camera>();
	originalDistance = Owner().LocalPosition().z;
}

void debug_SetScanlines::OnLastUpdate() {
	if (!Alive(cam))
		if (const auto* view = ViewportManager::GetView(0)) cam = view->viewCamera;
	if (!Alive(cam)) return;

	const float rows = float(cam->PixelHeight());
	const float height =
		2 * (cam->orthographic ? cam->size : Tan(cam->fieldOfView / 2 * DEG_TO_RAD) * originalDistance);
	const float width = float(cam->PixelWidth()) / rows * height;
	Owner().SetLocalScale({width, height, 1});
	Owner().SetLocalPosition(bottomLeftCorner ? Vec3{-width / 2, -height / 2, originalDistance}
											  : Vec3{0, 0, originalDistance});
	static const Property SCREEN_INFO("_ScreenInfo");
	if (const auto* renderer = Owner().Find<Renderer>())
		renderer->materials.at(0)->Set(SCREEN_INFO, Vec4{0, rows - 1, 0, 0});
}
