#pragma once

#include "engine/canvas/RectTransform.h"
#include "engine/objects/Component.h"

class Camera;
class Graphic;
struct OOBB_3D_Thin;
struct PointerData;

// Placing and measuring rectangles by their named points.
enum class AnchorType { TopLeft, Top, TopRight, Left, Center, Right, BotLeft, Bot, BotRight };

namespace ExtensionsRectTransforms {
inline float GetWidth(const RectTransform& rect) { return rect.Size().x; }
inline float GetHeight(const RectTransform& rect) { return rect.Size().y; }

// Where an edge lies, counted like the anchored position; 0 for what is no edge.
float GetCoord(const RectTransform& rect, AnchorType edge);
Vec2 GetCenter(const RectTransform& rect);

// Puts the named point there. The middle of an edge moves only across that edge.
void SetPosition(RectTransform& rect, Vec2 newPos, AnchorType anchor);
void SetPositionX(RectTransform& rect, float newPos, AnchorType anchor);
void SetPositionY(RectTransform& rect, float newPos, AnchorType anchor);
void SetPositionParent(RectTransform& rect, Vec2 newPos, AnchorType anchor); // as if it were as large as its parent

// With Center the rectangle grows around its pivot, also a stretched one. Any other anchor just writes the size delta.
void SetSize(RectTransform& rect, float newWidth, float newHeight, AnchorType anchor);
void SetWidth(RectTransform& rect, float newWidth, AnchorType anchor);
void SetHeight(RectTransform& rect, float newHeight, AnchorType anchor);
void OffsetSize(RectTransform& rect, float offsetWidth, float offsetHeight, AnchorType anchor);

// Insets from the edges of the anchors.
void SetStretchOffsetLeftRight(RectTransform& rect, float offset);
void SetStretchOffsetTopBot(RectTransform& rect, float offset);
void SetStretchOffsetTopBot(RectTransform& rect, float offsetTop, float offsetBot);
void SetStretchedRectSizeFromEdges(RectTransform& rect, float left, float top, float right, float bottom);

void SetPivotAndAnchors(RectTransform& rect, Vec2 point);
void Mirror(RectTransform& rect, bool verticalFlip); // left-right, else top-bottom

// Makes a mesh as tall as the rectangle. 0 while one of them has no size.
Vec3 CalcMeshScale2MatchRectangleHeight(const RectTransform& rect, const OOBB_3D_Thin& bounds);

inline Vec2 GetSizeBordered(const RectTransform& rect, Vec4 borders) { // inside (left, bottom, right, top)
	return rect.Size() - Vec2{borders.x + borders.z, borders.y + borders.w};
}

// Where the pointer is in the rectangle: -0.5..0.5 from edge to edge. False outside.
bool CalcRectangleUV4ScreenPoint(const RectTransform& rect, const PointerData& pointer, Vec2& uv);

// How large the graphic's units are in those of its canvas. All canvases of a run share the first answer.
Vec2 GetRealScale(const Graphic& graphic);

// Fills a reference that nobody has set with the first component of its kind below the rectangle.
template<class... Parts> void FindButtonData(const RectTransform& rect, Ref<Parts>&... parts) {
	(void(Alive(parts) || (parts = rect.FindBelow<Parts>(), true)), ...);
}
}

// Where a graphic is seen: (left, bottom, right, top) with all that is below it.
namespace ExtensionsGUI {
Vec4 CalcCorners_InPixels(const Graphic& graphic);
Vec4 CalcCorners_InViewport(const Graphic& graphic);
Vec2 GetCenter_InViewport(const Graphic& graphic);
Vec4 CalcPixelCorners(const Graphic& graphic); // its bounds, unscaled, around its place on the screen
// Where the text stands in a picture of that size of what the camera sees; z is its distance.
Vec3 CalcTextCenter(const Graphic& text, const Camera& uiCamera, Vec2 forcedSize);

// What scrolls sideways keeps the screen covered. Content narrower than that ends at the right.
void ClampContent(RectTransform& content);
bool IsAtEdge(const RectTransform& content);
}
