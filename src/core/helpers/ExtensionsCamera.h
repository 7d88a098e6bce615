#pragma once

#include "engine/render/Camera.h"

// What the game asks of a camera beyond its own conversions.
namespace ExtensionsCamera {
enum class ViewportCorner { LeftTop, RightTop, RightBot, LeftBot, Left, Top, Right, Bot, Center };

// A place for Camera::FromViewport. A scale above 1 moves it out of the picture.
Vec3 ViewportPoint(ViewportCorner corner, float nearClip, float scaleXY);

float LerpForDistance(const Camera& camera, float distance); // 0 at the near plane, 1 at the far one
float LerpForFog(const Camera& camera, float fogDistance, float distance);
Vec2 CalcSizeAtDistance(const Camera& camera, float distance); // of what is seen there
int WidthLandscape(const Camera& camera);                      // the longer side of its picture, in pixels
int HeightLandscape(const Camera& camera);

// Sets the size of an orthographic camera so that about so many units fit, and each covers whole pixels.
void SetPixelPerfect(Camera& camera, int verticalUnitsOnScreen, int pixelsPerUnit);

// How exactly the closer point covers the distant one: 1 when it does.
float CameraDirectionDot(const Camera& camera, Vec3 closer, Vec3 distant);
float CameraDirectionDotLerp(const Camera& camera, Vec3 closer, Vec3 distant, float fadeInDotValue);
}
