#include "ui/graphics/UIGlowCreator.h"

#include "core/runtime/DeviceInfo.h"
#include "engine/canvas/RawImage.h"
#include "engine/canvas/VertexBuilder.h"
#include "engine/objects/Describe.h"
#include "mesh/KeshMaterialSetups.h"
#include "ui/graphics/FontManager.h"

DESCRIBE(UIGlowCreator, (parentTForm, rawImage, bottomScale, glowColor), ())

void UIGlowCreator::OnWake() {
	UIEffectBase::OnWake();
	if (rawImage == nullptr) rawImage = Owner().Find<RawImage>();
	if (parentTForm == nullptr) parentTForm = dynamic_cast<RectTransform*>(Owner().Parent());
	if (rawImage != nullptr) rawImage->CustomMeshUpdateOrder = Graphic::Phase::LatePreRender;
}

void UIGlowCreator::OnEnabled() {
	UIEffectBase::OnEnabled();
	recalcGlowTransform();
	createTexture();
}

void UIGlowCreator::Init(float widthOffset, ColorSet color, bool enable) {
	shape_.glowWidthOffset = widthOffset;
	glowColor = color;
	if (!enable) glowRegions.clear();
	recalcGlowTransform();
	updateShaderValues();
}

void UIGlowCreator::Clear() {
	glowRegions.clear();
	DirtyNow();
}

void UIGlowCreator::DirtyNow() {
	if (!IsDestroyed() && Alive(rawImage)) rawImage->DirtyVertices();
}

void UIGlowCreator::setGlowMeshParameters(const UIFontEffectSetup::GlowMeshSettings& settings) {
	setupGlowMaterialTextures();
	shape_ = settings;
}

void UIGlowCreator::setupGlowMaterialTextures() {
	if (Alive(rawImage)) rawImage->SetTexture(GUIManager::GetGlowTexture(glowColor));
}

void UIGlowCreator::recalcGlowTransform() {
	auto& rect = dynamic_cast<RectTransform&>(Owner());
	rect.SetPivot({0, 0});
	rect.SetAnchors({0, 0}, {0, 0});
	rect.SetAnchoredPosition({0, 0});
}

void UIGlowCreator::GetKeshMaterial() {
	if (!usedKeshMaterial) usedKeshMaterial = KeshMaterialSetups::GetMaterialRef(KeshMaterialType::UIGlow);
}

void UIGlowCreator::createMaterials() {
	GetKeshMaterial();
	if (clonedMaterial != nullptr || !Alive(rawImage)) return;
	rawImage->material = getOrCloneMaterials();
	setupGlowMaterialTextures();
}

void UIGlowCreator::createTexture() {
	const Ref<Material>& clone = getOrCloneMaterials();
	if (!Alive(rawImage) || rawImage->material == clone) return;
	rawImage->material = clone;
	setupGlowMaterialTextures();
}

void UIGlowCreator::updateShaderValues() {
	createTexture();
	UIEffectBase::updateShaderValues();
}

void UIGlowCreator::AddTriangle(Vec2 a, bool aLit, Vec2 b, bool bLit, Vec2 c, bool cLit) {
	const std::pair<Vec2, bool> vertices[] = {{a, aLit}, {b, bLit}, {c, cLit}};
	for (const auto& [point, lit] : vertices) {
		UIVertex& vertex = triangles_.emplace_back();
		vertex.position = {point.x, point.y, 0};
		vertex.uv0 = {1, lit ? 1.0f : 0.0f}; // the bright center line, or the dark edge
		vertex.color = {};
		vertex.normal = {};
		vertex.tangent = {};
	}
}

void UIGlowCreator::AddRoundEnd(float radius, float startAngle, Vec2 center) {
	constexpr float PI = 3.1415927f;
	const int count = shape_.glowEdgeSubdivision;
	const auto rim = [&](int i) {
		const float angle = startAngle * DEG_TO_RAD + PI * i / count;
		return center + Vec2{Sin(angle) * radius * shape_.glowExtraStretch, Cos(angle) * radius};
	};
	for (int i = 0; i < count; i++) AddTriangle(center, true, rim(i), false, rim(i + 1), false);
}

void UIGlowCreator::Modify(VertexBuilder& builder) {
	builder.Clear();
	if (!DeviceInfo::isHighQualityGUI() || glowRegions.empty()) return;
	Vec2 pivotOffset;
	if (Alive(parentTForm)) {
		const Rect rect = parentTForm->LocalRect();
		pivotOffset = {-rect.x, -rect.y};
	}
	triangles_.clear();
	for (const UIEffectsHelper::GlowRegion& region : glowRegions) {
		const float top = region.y + (region.w - region.y) * bottomScale;
		const float mid = (region.y + top) / 2;
		float left = region.x - shape_.glowWidthOffset;
		float right = region.z + shape_.glowWidthOffset;
		if (right < left) left = right = (left + right) / 2;
		const float upper = mid + (top - mid) * shape_.glowExtraRadius;
		const float lower = mid - (mid - region.y) * shape_.glowExtraRadius;
		const auto at = [&](float x, float y) { return Vec2{x, y} + pivotOffset; };
		const Vec2 topLeft = at(left, upper), topRight = at(right, upper);
		const Vec2 midLeft = at(left, mid), midRight = at(right, mid);
		const Vec2 lowLeft = at(left, lower), lowRight = at(right, lower);
		AddTriangle(midLeft, true, topLeft, false, topRight, false);
		AddTriangle(topRight, false, midRight, true, midLeft, true);
		AddTriangle(lowRight, false, lowLeft, false, midLeft, true);
		AddTriangle(midLeft, true, midRight, true, lowRight, false);
		AddRoundEnd(upper - mid, 180, midLeft);
		AddRoundEnd(upper - mid, 0, midRight);
	}
	builder.SetTriangles(triangles_);
}
