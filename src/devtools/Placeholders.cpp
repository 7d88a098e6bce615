// Developer components that a scene may name, but that do nothing, or only remove themselves.
#include "core/runtime/EngBehavior.h"
#include "engine/canvas/RawImage.h"
#include "engine/canvas/Text.h"
#include "engine/objects/Describe.h"
#include "engine/render/Camera.h"
#include "extras/math/CullingVolumes.h"

#define PLACEHOLDER(T, Base)                                                                                           \
	class T : public Base {                                                                                            \
		COMPONENT(T, Base)                                                                                             \
	};                                                                                                                 \
	DESCRIBE(T, (), ())

namespace {
// Destroys its object before the first frame.
class Framerate : public EngBehavior {
	COMPONENT(Framerate, EngBehavior)
	void OnStart() override { Destroy(Owner()); }
};
DESCRIBE(Framerate, (), ())
PLACEHOLDER(FrameTimer_Renderer, Framerate)

PLACEHOLDER(debug_LaserGrid, EngBehavior)
PLACEHOLDER(debug_FastGammaHack, EngBehavior)
PLACEHOLDER(debug_gizmoUpdateMover, EngBehavior)
PLACEHOLDER(debug_gizmoUpdatePingpong, EngBehavior)
PLACEHOLDER(debug_gizmoUpdateRoller, EngBehavior)
PLACEHOLDER(debugCameraScreenFaker, EngBehavior)
PLACEHOLDER(debugPauseState, EngBehavior)
PLACEHOLDER(FPSRootMenu, EngBehavior)
PLACEHOLDER(GUI_ShowCurrentRaycastAreas, EngBehavior)

class debug_quad_stretcher : public EngBehavior {
	COMPONENT(debug_quad_stretcher, EngBehavior)
	Ref<SceneObject> start, end;
	Ref<Camera> cam;
	float width = 1;
	std::vector<Vec2> corners{{-1, -1}, {1, -1}, {1, 1}, {-1, 1}};
};
DESCRIBE(debug_quad_stretcher, (start, end, cam, width, corners), ())

class debug_cullertypes : public EngBehavior {
	COMPONENT(debug_cullertypes, EngBehavior)
	Ref<SceneObject> targetPos;
	Vec2 verticalRange{-20, 45};
	float spreadAngle = 45;
	CullingCylinder culCyl;
};
DESCRIBE(debug_cullertypes, (targetPos, verticalRange, spreadAngle), ())

class DeviceInfoPrinter : public EngBehavior {
	COMPONENT(DeviceInfoPrinter, EngBehavior)
	Ref<RectTransform> rootTextLines;
	Ref<Graphic> fingerImage;
	std::vector<Ref<Text>> dpiSizeTexts;
};
DESCRIBE(DeviceInfoPrinter, (rootTextLines, fingerImage, dpiSizeTexts), ())

class UIFrameTimerGizmo : public EngBehavior {
	COMPONENT(UIFrameTimerGizmo, EngBehavior)
	Ref<RenderTexture> rt;
	Ref<RawImage> image;
	Ref<Text> text;
};
DESCRIBE(UIFrameTimerGizmo, (rt, image, text), ())
} // namespace
