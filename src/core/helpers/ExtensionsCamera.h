#pragma once

#include "engine/render/Camera.h"

// Camera queries beyond its coordinate conversions.
namespace ExtensionsCamera {
enum class ViewportCorner { LeftTop, RightTop, RightBot, LeftBot, Left, Top, Right, Bot, Center };

// A point for Camera::FromViewport. A scale above 1 moves it off screen.
Vec3 ViewportPoint(ViewportCorner corner, float nearClip, float scaleXY);

float LerpForDistance(const Camera& camera, float distance); // 0 at the near plane, 1 at the far plane
float LerpForFog(const Camera& camera, float fogDistance, float distance);
Vec2 CalcSizeAtDistance(const Camera& camera, float distance); // the frustum's cross-section
int WidthLandscape(const Camera& camera);                      // the viewport's longer side, in pixels
int HeightLandscape(const Camera& camera);

// Distances are measured along the view axis; 0 = the far plane.
inline void SetCullingDistancesPerLayer(Camera& camera, const std::array<float, 32>& distances) {
	camera.layerDistances = distances;
}

// Sizes an orthographic camera to show about `verticalUnitsOnScreen` units, each a whole number of pixels.
void SetPixelPerfect(Camera& camera, int verticalUnitsOnScreen, int pixelsPerUnit);

// How well the two points line up as seen from the camera: 1 if the closer one covers the distant one.
float CameraDirectionDot(const Camera& camera, Vec3 closer, Vec3 distant);
float CameraDirectionDotLerp(const Camera& camera, Vec3 closer, Vec3 distant, float fadeInDotValue);
} // namespace ExtensionsCamera
