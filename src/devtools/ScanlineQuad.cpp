#include "devtools/ScanlineQuad.h"

#include "engine/objects/Describe.h"
#include "engine/render/Camera.h"
#include "engine/render/Renderer.h"

DESCRIBE(debug_SetScanlines, (), ())

void debug_SetScanlines::OnLastUpdate() {
	static const Property SCREEN_INFO("_ScreenInfo");
	ScaleToViewport::OnLastUpdate();
	const auto* renderer = Owner().Find<Renderer>();
	if (Alive(cam) && renderer)
		renderer->materials.at(0)->Set(SCREEN_INFO, Vec4{0, float(cam->PixelHeight() - 1), 0, 0});
}
