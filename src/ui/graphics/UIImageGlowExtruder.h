#pragma once

#include "palette/ColorSet.h"
#include "ui/graphics/UIEffectPars.h"
#include "ui/graphics/UIFontEffectSetup.h"

class Image;

// Makes an icon glow in the colors of a color set, or, as a raw icon, fades an image in its own colors.
class UIImageGlowExtruder : public UIEffectPars {
	COMPONENT(UIImageGlowExtruder, UIEffectPars)
public:
	using IconType = UIFontEffectSetup::IconType;
	enum class KeepAspectMode { None, KeepWidth, KeepHeight };

	void adjustAspect(); // resizes the rectangle to `aspectKeep`

protected:
	void GetKeshMaterial() override;
	void createMaterials() override;
	void updateShaderValues() override;
	void Modify(VertexBuilder& builder) override;
	void OnWake() override;
	void OnEnabled() override;

private:
	Graphic* Source() const; // the image, else the raw image, else null

	IconType iconType = IconType::Default;
	float iconHorizontal = 3, iconVertical = 3; // extrusion size
	Ref<Image> image;
	Ref<Graphic> rawImage;
	ColorSet imageColor = ColorSet::Gray;
	float zOffset = 0;
	KeepAspectMode aspectMode = KeepAspectMode::None;
	float aspectKeep = 1.3333334f; // width / height
};
