#pragma once

#include "palette/ColorSet.h"
#include "ui/graphics/UIEffectBase.h"
#include "ui/graphics/UIEffectsHelper.h"
#include "ui/graphics/UIFontEffectSetup.h"

class RawImage;

// Draws a soft glow bar behind each word of a text, or behind an icon. It sits on a child of that graphic and builds
// its raw image's mesh in the late phase, after the parent has reported its glow regions.
class UIGlowCreator : public UIEffectBase {
	COMPONENT(UIGlowCreator, UIEffectBase)
public:
	void Init(float widthOffset, ColorSet color, bool enable);
	void StoreVisualPower(float power) { _curVisualPower = power; } // without updating the material
	void Clear();
	void DirtyNow();
	void setGlowMeshParameters(const UIFontEffectSetup::GlowMeshSettings& settings);
	void setupGlowMaterialTextures();
	void recalcGlowTransform();

	std::vector<UIEffectsHelper::GlowRegion> glowRegions; // in the parent's local space
	ColorSet glowColor = ColorSet::Gray;

protected:
	void GetKeshMaterial() override;
	void createMaterials() override;
	void updateShaderValues() override;
	void Modify(VertexBuilder& builder) override;
	void OnWake() override;
	void OnEnabled() override;

private:
	void createTexture();
	void AddRoundEnd(float radius, float startAngle, Vec2 center);
	void AddTriangle(Vec2 a, bool aLit, Vec2 b, bool bLit, Vec2 c, bool cLit);

	Ref<RectTransform> parentTForm;
	Ref<RawImage> rawImage;
	float bottomScale = 1; // the bar's height as a fraction of the region's, from the bottom
	UIFontEffectSetup::GlowMeshSettings shape_{1.62f, 1.5f, -40.53f, 5};
	std::vector<UIVertex> triangles_;
};
