#include "core/helpers/ExtensionsCamera.h"

#include "engine/objects/SceneObject.h"
#include "engine/platform/Screen.h"
#include "math/ExtensionsVectors.h"
#include "math/Lerpers.h"
#include "math/MathHelpers.h"

Vec3 ExtensionsCamera::ViewportPoint(ViewportCorner corner, float nearClip, float scaleXY) {
	constexpr Vec2 FROM_CENTER[] = {{-0.5f, 0.5f}, {0.5f, 0.5f}, {0.5f, -0.5f}, {-0.5f, -0.5f}, {-0.5f, 0},
									{0, 0.5f},     {0.5f, 0},    {0, -0.5f},    {0, 0}};
	const Vec2 point = FROM_CENTER[int(corner)] * scaleXY + Vec2{0.5f, 0.5f};
	return {point.x, point.y, nearClip};
}

float ExtensionsCamera::LerpForDistance(const Camera& camera, float distance) {
	return Lerpers::Inverse_Clamp(camera.nearPlane, camera.farPlane, distance);
}

float ExtensionsCamera::LerpForFog(const Camera& camera, float fogDistance, float distance) {
	return Lerpers::Inverse_Clamp(camera.nearPlane, fogDistance, distance);
}

Vec2 ExtensionsCamera::CalcSizeAtDistance(const Camera& camera, float distance) {
	const float halfHeight = camera.orthographic ? camera.size : Tan(camera.fieldOfView / 2 * DEG_TO_RAD) * distance;
	return Vec2{camera.Aspect(), 1} * (2 * halfHeight);
}

int ExtensionsCamera::WidthLandscape(const Camera& camera) {
	return std::max(camera.PixelWidth(), camera.PixelHeight());
}
int ExtensionsCamera::HeightLandscape(const Camera& camera) {
	return std::min(camera.PixelWidth(), camera.PixelHeight());
}

void ExtensionsCamera::SetPixelPerfect(Camera& camera, int verticalUnitsOnScreen, int pixelsPerUnit) {
	const int pixels = Screen::Height() / std::max(verticalUnitsOnScreen, 1);
	const int wholeUnits = std::max({ToInt(MathHelpers::NearestMultiple(pixels, pixelsPerUnit)), pixelsPerUnit, 1});
	camera.size = float(Screen::Height()) / float(2 * wholeUnits);
}

float ExtensionsCamera::CameraDirectionDot(const Camera& camera, Vec3 closer, Vec3 distant) {
	return ExtensionsVectors::DirectionDot(camera.Owner().Position(), closer, distant);
}

float ExtensionsCamera::CameraDirectionDotLerp(const Camera& camera, Vec3 closer, Vec3 distant, float fadeInDotValue) {
	return Lerpers::Inverse_Clamp(fadeInDotValue, 1.0f, CameraDirectionDot(camera, closer, distant));
}
