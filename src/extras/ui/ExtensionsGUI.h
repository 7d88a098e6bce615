#pragma once

#include "engine/canvas/RectTransform.h"

class Camera;
class Graphic;

namespace ExtensionsGUI {
// Screen bounds of a graphic and its descendants, as (left, bottom, right, top).
Vec4 CalcCorners_InPixels(const Graphic& graphic);
Vec4 CalcCorners_InViewport(const Graphic& graphic);
Vec2 GetCenter_InViewport(const Graphic& graphic);
Vec4 CalcPixelCorners(const Graphic& graphic); // unscaled bounds around its screen position
// The text's position in a render target of `forcedSize`; z is its depth.
Vec3 CalcTextCenter(const Graphic& text, const Camera& uiCamera, Vec2 forcedSize);

// Keeps horizontally scrolling content covering the screen. Narrower content is right-aligned.
void ClampContent(RectTransform& content);
bool IsAtEdge(const RectTransform& content);
} // namespace ExtensionsGUI
