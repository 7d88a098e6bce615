#pragma once

#include "palette/ColorSet.h"
#include "ui/graphics/UIEffectBase.h"
#include "ui/graphics/UIEffectsHelper.h"
#include "ui/graphics/UIFontEffectSetup.h"

class RawImage;

// The soft bars of light behind a text or an icon, one for each run of letters. It lies on a child object of theirs and
// draws into a raw image there, after the parent has found out where its letters stand.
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
	void AddRoundEnd(float radius, float startAngle, Vec2 centre);
	void AddTriangle(Vec2 a, bool aLit, Vec2 b, bool bLit, Vec2 c, bool cLit);

	Ref<RectTransform> parentTForm;
	Ref<RawImage> rawImage;
	float bottomScale = 1; // the bar's top between the region's bottom and its top
	UIFontEffectSetup::GlowMeshSettings shape_{1.62f, 1.5f, -40.53f, 5};
	std::vector<UIVertex> triangles_;
};
