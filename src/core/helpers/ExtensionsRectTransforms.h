#pragma once

#include "engine/canvas/RectTransform.h"

class Graphic;
struct OOBB_3D_Thin;
struct PointerData;

// The nine reference points by which rectangles are positioned and measured.
enum class AnchorType { TopLeft, Top, TopRight, Left, Center, Right, BotLeft, Bot, BotRight };

namespace ExtensionsRectTransforms {
inline float GetWidth(const RectTransform& rect) { return rect.Size().x; }
inline float GetHeight(const RectTransform& rect) { return rect.Size().y; }

// With Center the rectangle grows around its pivot, even if stretched. Any other anchor only sets the size delta.
void SetSize(RectTransform& rect, float newWidth, float newHeight, AnchorType anchor);
void SetWidth(RectTransform& rect, float newWidth, AnchorType anchor);
void SetHeight(RectTransform& rect, float newHeight, AnchorType anchor);

// The scale that makes a mesh as tall as the rectangle; 0 if either has no size.
Vec3 CalcMeshScale2MatchRectangleHeight(const RectTransform& rect, const OOBB_3D_Thin& bounds);

// The pointer's position in the rectangle, -0.5..0.5 from edge to edge. False if it is outside.
bool CalcRectangleUV4ScreenPoint(const RectTransform& rect, const PointerData& pointer, Vec2& uv);

// The graphic's scale relative to its root canvas. The first valid result is cached for all canvases.
Vec2 GetRealScale(const Graphic& graphic);

// Sets each unset reference to the first component of its type in the rectangle's subtree.
template<class... Parts> void FindButtonData(const RectTransform& rect, Ref<Parts>&... parts) {
	const auto find = [&]<class T>(Ref<T>& part) {
		if (!Alive(part)) part = rect.FindBelow<T>();
	};
	(find(parts), ...);
}

// --- Not called by the game

// An edge's coordinate, in the space of the anchored position; 0 for corners and the center.
float GetCoord(const RectTransform& rect, AnchorType edge);
Vec2 GetCenter(const RectTransform& rect);

// Moves the reference point to `newPos`. An edge aligns only the axis across it; the other axis sets the pivot.
void SetPosition(RectTransform& rect, Vec2 newPos, AnchorType anchor);
void SetPositionX(RectTransform& rect, float newPos, AnchorType anchor);
void SetPositionY(RectTransform& rect, float newPos, AnchorType anchor);
void SetPositionParent(RectTransform& rect, Vec2 newPos, AnchorType anchor); // uses the parent's size

// `anchor` acts as in SetSize.
void OffsetSize(RectTransform& rect, float offsetWidth, float offsetHeight, AnchorType anchor);

// Insets from the edges of the anchors.
void SetStretchOffsetLeftRight(RectTransform& rect, float offset);
void SetStretchOffsetTopBot(RectTransform& rect, float offset);
void SetStretchOffsetTopBot(RectTransform& rect, float offsetTop, float offsetBot);
void SetStretchedRectSizeFromEdges(RectTransform& rect, float left, float top, float right, float bottom);

void SetPivotAndAnchors(RectTransform& rect, Vec2 point);
void Mirror(RectTransform& rect, bool verticalFlip); // left-right, else top-bottom

inline Vec2 GetSizeBordered(const RectTransform& rect, Vec4 borders) { // inside (left, bottom, right, top)
	return rect.Size() - Vec2{borders.x + borders.z, borders.y + borders.w};
}
} // namespace ExtensionsRectTransforms
