#include "core/helpers/ExtensionsRectTransforms.h"

#include "engine/base/PerApp.h"
#include "engine/canvas/Canvas.h"
#include "engine/canvas/PointerEvents.h"
#include "engine/render/Camera.h"
#include "math/collision/OOBB_3D_Thin.h"

#include <algorithm>
#include <cmath>

namespace ExtensionsRectTransforms {

// -1 for the left or lower edge, 1 for the opposite one, 0 for the middle.
static int Side(AnchorType anchor) { return int(anchor) % 3 - 1; }
static int Level(AnchorType anchor) { return 1 - int(anchor) / 3; }

float GetCoord(const RectTransform& rect, AnchorType edge) {
	const Vec2 position = rect.AnchoredPosition();
	const Vec2 pivot = rect.Pivot();
	const Vec2 size = rect.Size();
	switch (edge) {
	case AnchorType::Top: return position.y + (1 - pivot.y) * size.y;
	case AnchorType::Left: return position.x - pivot.x * size.x;
	case AnchorType::Right: return position.x + (1 - pivot.x) * size.x;
	case AnchorType::Bot: return position.y - pivot.y * size.y;
	default: return 0;
	}
}

Vec2 GetCenter(const RectTransform& rect) {
	return {(GetCoord(rect, AnchorType::Left) + GetCoord(rect, AnchorType::Right)) / 2,
			(GetCoord(rect, AnchorType::Top) + GetCoord(rect, AnchorType::Bot)) / 2};
}

// The pivot coordinate that puts the given side of the rectangle at `newPos`.
static float PivotFor(float newPos, int side, bool isCenter, float pivot, float size) {
	if (side == 0 && !isCenter) return newPos;
	return newPos + (pivot - float(side + 1) / 2) * size;
}
static Vec2 PivotFor(const RectTransform& rect, Vec2 newPos, AnchorType anchor, Vec2 size) {
	const bool isCenter = anchor == AnchorType::Center;
	return {PivotFor(newPos.x, Side(anchor), isCenter, rect.Pivot().x, size.x),
			PivotFor(newPos.y, Level(anchor), isCenter, rect.Pivot().y, size.y)};
}

void SetPosition(RectTransform& rect, Vec2 newPos, AnchorType anchor) {
	rect.SetAnchoredPosition(PivotFor(rect, newPos, anchor, rect.Size()));
}
void SetPositionX(RectTransform& rect, float newPos, AnchorType anchor) {
	rect.SetAnchoredPosition({PivotFor(rect, {newPos, 0}, anchor, rect.Size()).x, rect.AnchoredPosition().y});
}
void SetPositionY(RectTransform& rect, float newPos, AnchorType anchor) {
	rect.SetAnchoredPosition({rect.AnchoredPosition().x, PivotFor(rect, {0, newPos}, anchor, rect.Size()).y});
}
void SetPositionParent(RectTransform& rect, Vec2 newPos, AnchorType anchor) {
	const auto& parent = dynamic_cast<const RectTransform&>(*rect.Parent());
	rect.SetAnchoredPosition(PivotFor(rect, newPos, anchor, parent.Size()));
}

void SetSize(RectTransform& rect, float newWidth, float newHeight, AnchorType anchor) {
	if (anchor != AnchorType::Center) return rect.SetSizeDelta({newWidth, newHeight});
	const Vec2 growth = Vec2{newWidth, newHeight} - rect.Size();
	const Vec2 pivot = rect.Pivot();
	const Vec2 offsetMin = rect.OffsetMin(), offsetMax = rect.OffsetMax();
	rect.SetOffsetMin(offsetMin - Vec2{growth.x * pivot.x, growth.y * pivot.y});
	rect.SetOffsetMax(offsetMax + Vec2{growth.x * (1 - pivot.x), growth.y * (1 - pivot.y)});
}
void SetWidth(RectTransform& rect, float newWidth, AnchorType anchor) {
	SetSize(rect, newWidth, GetHeight(rect), anchor);
}
void SetHeight(RectTransform& rect, float newHeight, AnchorType anchor) {
	SetSize(rect, GetWidth(rect), newHeight, anchor);
}
void OffsetSize(RectTransform& rect, float offsetWidth, float offsetHeight, AnchorType anchor) {
	SetSize(rect, GetWidth(rect) + offsetWidth, GetHeight(rect) + offsetHeight, anchor);
}

void SetStretchOffsetLeftRight(RectTransform& rect, float offset) {
	SetStretchedRectSizeFromEdges(rect, offset, -rect.OffsetMax().y, offset, rect.OffsetMin().y);
}
void SetStretchOffsetTopBot(RectTransform& rect, float offset) { SetStretchOffsetTopBot(rect, offset, offset); }
void SetStretchOffsetTopBot(RectTransform& rect, float offsetTop, float offsetBot) {
	SetStretchedRectSizeFromEdges(rect, rect.OffsetMin().x, offsetTop, -rect.OffsetMax().x, offsetBot);
}
void SetStretchedRectSizeFromEdges(RectTransform& rect, float left, float top, float right, float bottom) {
	rect.SetOffsetMin({left, bottom});
	rect.SetOffsetMax({-right, -top});
}

void SetPivotAndAnchors(RectTransform& rect, Vec2 point) {
	rect.SetPivot(point);
	rect.SetAnchors(point, point);
}

void Mirror(RectTransform& rect, bool verticalFlip) {
	const Vec2 pivot = rect.Pivot();
	const Vec2 min = rect.AnchorMin();
	const Vec2 max = rect.AnchorMax();
	const Vec2 position = rect.AnchoredPosition();
	if (verticalFlip) {
		rect.SetPivot({1 - pivot.x, pivot.y});
		rect.SetAnchors({1 - max.x, min.y}, {1 - min.x, max.y});
		rect.SetAnchoredPosition({-position.x, position.y});
	} else {
		rect.SetPivot({pivot.x, 1 - pivot.y});
		rect.SetAnchors({min.x, 1 - max.y}, {max.x, 1 - min.y});
		rect.SetAnchoredPosition({position.x, -position.y});
	}
}

Vec3 CalcMeshScale2MatchRectangleHeight(const RectTransform& rect, const OOBB_3D_Thin& bounds) {
	const auto corners = rect.WorldCorners();
	const Vec3 size = bounds.RawSize();
	const float divisor = std::max({size.x, size.y, size.z}) * rect.Scale().y;
	return divisor == 0 ? Vec3() : Vec3::One * ((corners[2].y - corners[0].y) / divisor);
}

bool CalcRectangleUV4ScreenPoint(const RectTransform& rect, const PointerData& pointer, Vec2& uv) {
	uv = {};
	const std::optional<Vec2> hit = rect.FromScreen(pointer.position, pointer.pressCamera.Get());
	const Vec2 point = hit.value_or(Vec2());
	const Rect area = rect.LocalRect();
	if (hit && area.w > 0 && area.h > 0) uv = {(point.x - area.x) / area.w - 0.5f, (point.y - area.y) / area.h - 0.5f};
	return area.Contains(point);
}

namespace {
struct RootCanvasScale {
	Vec2 scale; // 0 until a valid scale has been measured
};
} // namespace

Vec2 GetRealScale(const Graphic& graphic) {
	Vec2& known = PerApp<RootCanvasScale>().scale;
	if (known.x != 0) return known;
	if (Canvas* canvas = graphic.FindCanvas()) {
		const Vec3 own = graphic.Rectangle().Scale();
		const Vec3 root = canvas->Root().Owner().LocalScale();
		const Vec2 scale{own.x / root.x, own.y / root.y};
		if (std::isfinite(scale.x) && std::isfinite(scale.y) && scale.x > 0 && scale.y > 0) known = scale;
	}
	return known.x == 0 ? Vec2{1, 1} : known;
}

} // namespace ExtensionsRectTransforms
