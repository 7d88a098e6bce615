#include "extras/math/ScreenBounds.h"

#include "engine/objects/SceneObject.h"
#include "engine/render/Camera.h"
#include "engine/render/Mesh.h"
#include "math/collision/OOBB_3D_Thin.h"
#include "persistence/GameRuntimeSetup.h"

namespace Stuff {

bool CalcOnScreenBox(const Camera& cam, const SceneObject& obj, const Bounds& bounds, Rect& rect) {
	OOBB_3D_Thin box(bounds.Min());
	box.Update_FAST(bounds.Max());
	OOBB_3D_Thin onScreen;
	for (int i = 0; i < 8; i++) {
		const Vec3 corner = cam.ToViewport(TransformPoint(obj.ToWorld(), box.getCornerByIndex(i)));
		if (i == 0) onScreen = OOBB_3D_Thin(corner);
		onScreen.Update_FAST(corner);
	}
	rect = {onScreen.Min.x, onScreen.Min.y, onScreen.Width(), onScreen.Height()};
	return onScreen.Max.y >= 0 && onScreen.Min.y <= 1 && onScreen.Min.x <= 1 && onScreen.Max.x >= 0 &&
		   onScreen.Min.z >= cam.nearPlane;
}

bool getViewportRectangle(const SceneObject& obj, const Bounds& bounds, Rect& rect) {
	return CalcOnScreenBox(*GameRuntimeSetup::gameCamera(), obj, bounds, rect);
}
bool GetGUIRectangle(const SceneObject& obj, const Mesh& sharedMesh, Rect& rect) {
	return getViewportRectangle(obj, sharedMesh.bounds, rect);
}

} // namespace Stuff
