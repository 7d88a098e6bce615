// UIShapeSolid's lines and radial glow.
#include "ui/graphics/UIShapeSolid.h"

#include "core/helpers/ExtensionsRectTransforms.h"
#include "core/runtime/ScreenResizer.h"
#include "engine/base/PerApp.h"
#include "math/ZELMathf.h"
#include "math/collision/PointsAndLines.h"

#include <algorithm>
#include <cmath>

namespace {
struct LineScratch {
	std::vector<Vec2> points;
};
} // namespace

static Vec2 Clockwise(Vec2 direction) { return {direction.y, -direction.x}; }

// The miter offset at a joint, for a line of half width 1.
static Vec2 Miter(Vec2 in, Vec2 out) {
	const Vec2 normal = Clockwise(out);
	const Vec2 between = Normalized(Clockwise(in + out));
	const float cosine = Dot(between, normal);
	return cosine < 1e-4f ? normal : between / cosine; // the line doubles back on itself
}

void UIShapeSolid::doLine(const std::vector<Outline>& outlines) {
	std::vector<Outline> pieces;
	const bool open = lineMode == ShapeLineMode::SingleLine || lineMode == ShapeLineMode::Every2ndLine;
	if (open)
		for (const Outline& outline : outlines) {
			const int count = int(outline.size());
			if (!count) continue;
			const auto edge = [&](int k) { pieces.push_back({outline[k], outline[(k + 1) % count]}); };
			if (lineMode == ShapeLineMode::SingleLine)
				edge((lineModeValue % count + count) % count);
			else
				for (int k = std::abs(lineModeValue % 2); k < count; k += 2) edge(k);
		}
	const std::vector<Outline>& strips = open ? pieces : outlines;
	for (const Outline& strip : strips) rebuildLine(strip, {lineWidth, lineAntialiasWidth, linePower}, open);
	if (linePower <= 0 || lineGlowPower <= 0) return;
	for (const Outline& strip : strips) rebuildLine(strip, {GLOW_CORE_WIDTH, lineGlowWidth, lineGlowPower}, open);
}

void UIShapeSolid::rebuildLine(std::span<const Vec2> strip, LineScales scales, bool open) {
	if (lineWidthMode == LineWidthMode::InPixels) {
		const float unitsPerPixel = ScreenResizer::GUIPixelSize().y;
		const Vec2 scale = ExtensionsRectTransforms::GetRealScale(*this);
		scales.width *= unitsPerPixel / scale.x;
		scales.fringe *= unitsPerPixel / scale.y;
	}
	if (strip.size() > 1) rebuildOneStrip(strip, scales, open);
}

void UIShapeSolid::rebuildOneStrip(std::span<const Vec2> strip, LineScales scales, bool open) {
	const int count = int(strip.size());
	const int first = int(out_->vertices.size());
	Outline& points = PerApp<LineScratch>().points;
	points.clear();
	for (const Vec2 point : strip) points.push_back(transformPoint(point));
	const auto direction = [&](int from) {
		const Vec2 edge = points[(from + 1) % count] - points[from];
		return SquaredLength(edge) == 0 ? Vec2{0, 1} : Normalized(edge);
	};
	for (int i = 0; i < count; i++) {
		Vec2 in = direction((i + count - 1) % count), out = direction(i);
		if (open && i == 0) in = out;
		if (open && i == count - 1) out = in;
		const Vec2 side = Miter(in, out);
		const Vec2 outer = side * (scales.width + scales.fringe);
		Add(points[i] + side * scales.width, scales.brightness);
		Add(points[i] - side * scales.width, scales.brightness);
		Add(points[i] - outer, 0);
		Add(points[i] + outer, 0);
	}
	for (int i = 0; i < (open ? count - 1 : count); i++) {
		const int c = first + 4 * i, e = first + 4 * ((i + 1) % count);
		AddQuad(c, c + 1, e + 1, e);         // the core
		AddQuad(c + 1, c + 2, e + 2, e + 1); // the fringe on both sides
		AddQuad(c, e, e + 3, c + 3);
	}
	if (!open) return;
	const int last = first + 4 * (count - 1);
	AddEnd(points.front(), -direction(0), {first + 1, first, first + 3, first + 2}, scales);
	AddEnd(points.back(), direction(count - 2), {last, last + 1, last + 2, last + 3}, scales);
}

// An end cap. `vertices` are those of the line's end: the core's two, then the fringe's two in reverse order.
void UIShapeSolid::AddEnd(Vec2 end, Vec2 outwards, const int (&vertices)[4], LineScales scales) {
	const float reach = scales.width + scales.fringe;
	const float diagonal = 0.707f * reach;
	const Vec2 right = Clockwise(outwards);
	const int tip = Add(end + outwards * scales.width, scales.brightness);
	const int b = Add(end + outwards * diagonal - right * diagonal, 0);
	const int c = Add(end + outwards * diagonal + right * diagonal, 0);
	const int e = Add(end + outwards * reach, 0);
	AddTriangle(tip, vertices[0], vertices[1]);
	AddQuad(vertices[1], vertices[2], b, tip);
	AddQuad(vertices[0], tip, c, vertices[3]);
	AddTriangle(tip, b, e);
	AddTriangle(tip, e, c);
}

void UIShapeSolid::doGlow() {
	constexpr int MAX_SEGMENTS = 200; // bounds what an asset file can ask for
	const int count = std::min(glowSegmentCount, MAX_SEGMENTS);
	Vec2 center{rect_.x + rect_.w / 2, rect_.y + rect_.h / 2};
	if (!out_->vertices.empty()) {
		const auto flat = [](const UIVertex& vertex) { return Vec2{vertex.position.x, vertex.position.y}; };
		OOBB_2D_Thin drawn(flat(out_->vertices.front()));
		for (const UIVertex& vertex : out_->vertices) drawn.Update(flat(vertex));
		center = drawn.Center();
	}

	std::vector<Vec2> inner, radial;
	const float step = ZELMathf::F_PI2 / count;
	for (int i = 0; i < count; i++) {
		const float angle = step * (i + (glowHalfAngleRotate ? 0.5f : 0));
		radial.push_back({Sin(angle), Cos(angle)});
		inner.push_back(center + glowCenterOffset +
						Vec2{radial[i].x * glowInnerRadius * glowAspect, radial[i].y * glowInnerRadius});
	}
	const auto next = [&](int i) { return (i + 1) % count; };
	const auto outDirection = [&](int i) {
		const Vec2 direction = Normalized(inner[next(i)] - inner[i]);
		return Same(direction, Vec2()) ? Normalized(radial[next(i)] - radial[i]) : direction; // the radius may be 0
	};

	const int b0 = int(out_->vertices.size());
	for (const Vec2 point : inner) Add(point, glowBrightnessScale);
	if (glowInnerRadius > 0)
		for (int i = 1; i < count - 1; i++) AddTriangle(b0, b0 + i, b0 + i + 1);

	const float width = glowOuterRadius - glowInnerRadius;
	if (glowCornerSmoothing < 2) {
		const int b1 = int(out_->vertices.size());
		for (int i = 0; i < count; i++) {
			const Vec2 outwards =
				glowCornerSmoothing == 1 ? -Miter(outDirection((i + count - 1) % count), outDirection(i)) : radial[i];
			Add(inner[i] + outwards * width, 0);
		}
		for (int i = 0; i < count; i++) AddQuad(b0 + i, b1 + i, b1 + next(i), b0 + next(i));
		return;
	}
	// A quad along each edge, and a fan around each corner.
	std::vector<Vec2> arc;
	std::vector<int> ends;
	for (int i = 0; i < count; i++) {
		const Vec2 outwards = -Clockwise(outDirection(i)) * width;
		const int a = Add(inner[i] + outwards, 0);
		const int b = Add(inner[next(i)] + outwards, 0);
		AddQuad(b0 + i, a, b, b0 + next(i));
		ends.push_back(a);
		ends.push_back(b);
	}
	for (int i = 0; i < count; i++) {
		const int corner = b0 + next(i);
		const int from = ends[2 * i + 1], to = ends[2 * next(i)];
		const auto flat = [&](int vertex) {
			return Vec2{out_->vertices[vertex].position.x, out_->vertices[vertex].position.y};
		};
		arc.clear();
		if (glowCornerSmoothing > 2)
			PointsAndLines::CalcRadialPointsBetween2Vectors(inner[next(i)], flat(from), flat(to),
															std::min(glowCornerSmoothing, MAX_SEGMENTS) - 2, arc);
		int previous = from;
		for (size_t k = 1; k + 1 < arc.size(); k++) {
			const int added = Add(arc[k], 0);
			AddTriangle(corner, previous, added);
			previous = added;
		}
		AddTriangle(corner, previous, to);
	}
}
