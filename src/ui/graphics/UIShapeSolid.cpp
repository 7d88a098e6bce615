#include "ui/graphics/UIShapeSolid.h"

#include "core/runtime/ScreenResizer.h"
#include "engine/objects/Describe.h"
#include "mesh/KeshMaterial.h"
#include "palette/LightingUV.h"
#include "palette/TextureGenerator.h"
#include "ui/graphics/UIShapeEffect.h"

DESCRIBE(UIShapeSolid,
		 (refNameGUI, guiColor, guiCurve, zOffset, fitMode, flipMode, slicingSeparationCenter, slicingValueMode,
		  slicingValue, initialAlign2FitPixelsByWidthOrHeight, alignPixelSize, shapeMode, removeExtrudedTriangles,
		  effectScale, gradientWidthInPixels, gradientMinMaxValues, lineMode, lineModeValue, lineWidthMode, lineWidth,
		  lineAntialiasWidth, lineGlowWidth, linePower, lineGlowPower, glowSegmentCount, glowInnerRadius,
		  glowOuterRadius, glowBrightnessScale, glowAspect, glowHalfAngleRotate, glowCornerSmoothing, glowCenterOffset),
		 ())

void UIShapeSolid::OnEnabled() {
	if (!Alive(material))
		if (auto* effect = Owner().Find<UIShapeEffect>()) effect->AttachTo(*this);
	alignRectTransform2FitPixels();
	Graphic::OnEnabled();
}

void UIShapeSolid::alignRectTransform2FitPixels() {
	if (!initialAlign2FitPixelsByWidthOrHeight) return;
	const float size = alignPixelSize * ScreenResizer::GUIPixelSize().y;
	RectTransform& rect = Rectangle();
	if (fitMode == FitMode::FitWidth)
		rect.SetSizeDelta({rect.SizeDelta().x + size - rect.Size().x, rect.SizeDelta().y});
	if (fitMode == FitMode::Default_FitHeight)
		rect.SetSizeDelta({rect.SizeDelta().x, rect.SizeDelta().y + size - rect.Size().y});
}

Ref<Texture> UIShapeSolid::MainTexture() const {
	return TextureGenerator::GetTextureByColor4Type(guiColor, guiCurve).texture;
}

void UIShapeSolid::SetFlipMode(FlipMode mode) {
	flipMode = mode;
	DirtyVertices();
}

void UIShapeSolid::SetBrightness(float brightness) {
	if (Alive(material)) material->Set(KeshMaterial::Property_EffectPower, brightness);
}

int UIShapeSolid::Add(Vec2 position, float brightness) {
	UIVertex& vertex = out_->vertices.emplace_back();
	vertex.position = {position.x, position.y, zOffset};
	vertex.uv0 = VisualHelpers::CalcLightingUV_HalfTexelFix(brightness);
	return int(out_->vertices.size()) - 1;
}

void UIShapeSolid::AddQuad(int a, int b, int c, int d) {
	AddTriangle(a, b, c);
	AddTriangle(a, c, d);
}

void UIShapeSolid::Fill(VertexBuilder& builder) {
	if (refNameGUI.empty()) return;
	out_ = &builder;
	rect_ = Rectangle().LocalRect();
	if (shapeMode == ShapeSolidMode::GradientVertical || shapeMode == ShapeSolidMode::GradientHorizontal) {
		if (rect_.w > 0 && rect_.h > 0) doGradient();
	} else if (const auto* shape = GUISetups::GetOriginal(refNameGUI)) {
		box_ = shape->stripOOBB;
		if (box_.Width() <= 0 || box_.Height() <= 0) return;
		if (shapeMode == ShapeSolidMode::ShapeMesh) doMesh(*shape);
		const bool lines = lineMode != ShapeLineMode::None && lineMode <= ShapeLineMode::CustomAlwaysUpdate;
		if (lines) doLine(shape->strips);
		if (lineMode == ShapeLineMode::PellucorTunnelAnim) doTunnelMeterEffect();
		if (lineMode == ShapeLineMode::PellucorTunnelRed) doTunnelDistanceLeftEffect();
	}
	if (glowSegmentCount > 2) doGlow();
}

Vec2 UIShapeSolid::transformPoint(Vec2 p) const {
	const auto flips = [&](FlipMode mode) { return int(flipMode) & int(mode); };
	Vec2 center = slicingSeparationCenter;
	if (flips(FlipMode::Vertical)) {
		p.x = box_.Max.x - (p.x - box_.Min.x);
		center.x = 1 - center.x;
	}
	if (flips(FlipMode::Horizontal)) {
		p.y = box_.Max.y - (p.y - box_.Min.y);
		center.y = 1 - center.y;
	}
	// These turn the shape, and the slicing center too, about the shape's origin.
	if (flips(FlipMode::Degrees_CCW_90)) {
		p = {p.y, p.x};
		center = {center.y, center.x};
	}
	if (flips(FlipMode::Degrees_CW_90)) {
		p = {p.y, -p.x};
		center = {center.y, -center.x};
	}
	if (flips(FlipMode::Degrees_180)) {
		p = -p;
		center = -center;
	}
	const Vec2 cut{Lerp(box_.Min.x, box_.Max.x, center.x), Lerp(box_.Min.y, box_.Max.y, center.y)};

	// Nine-slice style: each half keeps its size and is anchored to its side of the rectangle.
	const auto sided = [](float v, float split, float min, float max, float low, float high, float scale) {
		return v < split ? low + scale * (v - min) : high + scale * (v - max);
	};
	const float left = rect_.x, right = rect_.x + rect_.w;
	const float bottom = rect_.y, top = rect_.y + rect_.h;
	const float acrossScale = rect_.w / box_.Width();
	const float upScale = rect_.h / box_.Height();
	const auto sidedX = [&](float scale) { return sided(p.x, cut.x, box_.Min.x, box_.Max.x, left, right, scale); };
	const auto sidedY = [&](float scale) { return sided(p.y, cut.y, box_.Min.y, box_.Max.y, bottom, top, scale); };
	switch (fitMode) {
	case FitMode::SlicedFitCorners: {
		const float scale = slicingValue * (slicingValueMode == SlicingValueMode::HeightRelative ? rect_.h : 1);
		return {sidedX(scale), sidedY(scale)};
	}
	case FitMode::Default_FitHeight:
		return {(p.x - box_.Min.x - box_.Width() / 2) * upScale + left + rect_.w / 2,
				(p.y - box_.Min.y) * upScale + bottom};
	case FitMode::FitHeight_KeepLeftRight: return {sidedX(upScale), (p.y - box_.Min.y) * upScale + bottom};
	case FitMode::FitWidth:
		return {(p.x - box_.Min.x) * acrossScale + left,
				(p.y - box_.Min.y - box_.Height() / 2) * acrossScale + bottom + rect_.h / 2};
	case FitMode::FitWidth_KeepTopBot: return {(p.x - box_.Min.x) * acrossScale + left, sidedY(acrossScale)};
	default: return {(p.x - box_.Min.x) * acrossScale + left, (p.y - box_.Min.y) * upScale + bottom};
	}
}

void UIShapeSolid::doMesh(const GUISetups::OriginalGUIItem& shape) {
	const FastMeshData& mesh = shape.mesh;
	for (int i = 0; i < mesh.VertexCount(); i++) {
		const Vec3 point = mesh.finalVerts[i];
		const int added = Add(transformPoint({point.x, point.y}), 1);
		out_->vertices[added].uv0 = mesh.finalUVs[i];
		if (mesh.HasUV2()) out_->vertices[added].uv1 = {mesh.finalUV2s[i].x, mesh.finalUV2s[i].y};
	}
	const auto isBlack = [&](int index) { return mesh.finalUVs[index].y <= 0; };
	for (int i = 0; i + 2 < mesh.IndexCount(); i += 3) {
		const int a = mesh.finalIndices[i];
		const int b = mesh.finalIndices[i + 1];
		const int c = mesh.finalIndices[i + 2];
		if (!removeExtrudedTriangles || !(isBlack(a) || isBlack(b) || isBlack(c))) AddTriangle(a, b, c);
	}
}

void UIShapeSolid::doGradient() {
	const bool alongX = shapeMode == ShapeSolidMode::GradientVertical; // its bands are vertical
	const float edge = gradientWidthInPixels ? gradientMinMaxValues.x : 1;
	const float inside = gradientWidthInPixels ? gradientMinMaxValues.y : 1;
	const float length = alongX ? rect_.w : rect_.h;
	const float ramp = Clamp(gradientWidthInPixels / length, 0.001f, 0.499f);

	// Four lines across the gradient, each extending `effectScale` beyond the rectangle.
	const float at[] = {0, ramp, 1 - ramp, 1};
	const float brightness[] = {edge, inside, inside, edge};
	int lines[4][2];
	for (int i = 0; i < 4; i++)
		for (int end = 0; end < 2; end++) {
			const float beyond = (end ? 1 : -1) * effectScale;
			const Vec2 point = alongX ? Vec2{rect_.x + rect_.w * at[i], rect_.y + rect_.h * end + beyond}
									  : Vec2{rect_.x + rect_.w * end + beyond, rect_.y + rect_.h * at[i]};
			lines[i][end] = Add(point, brightness[i]);
		}
	for (int i = 0; i < 3; i++) AddQuad(lines[i][0], lines[i][1], lines[i + 1][1], lines[i + 1][0]);
}
