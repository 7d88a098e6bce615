// Generates the small lookup textures through which all glows are drawn: one per profile curve and color set, 684 in
// all. u runs from black to white-hot, v across the profile. Each texture type is generated on first use or by the
// warm-up, and then kept.
#pragma once

#include "engine/base/Math.h"
#include "engine/objects/Component.h"
#include "palette/ColorInfo.h"
#include "palette/CurveTypes.h"
#include "palette/ZelTexture.h"

#include <optional>

class TextureGenerator : public Component {
	COMPONENT(TextureGenerator, Component)
public:
	using ColorSet = ::ColorSet;
	enum class TextureType { Rims, Bar, MathColors, Glows, Lightning, Line, Last };

	static ZelTexture GetTextureByColor4Type(ColorSet color, RimCurve type);
	static ZelTexture GetTextureByColor4Type(ColorSet color, BarCurve type);
	static ZelTexture GetTextureByColor4Type(ColorSet color, MathCurve type);
	static ZelTexture GetTextureByColor4Type(ColorSet color, GlowCurve type);
	static ZelTexture GetTextureByColor4Type(ColorSet color, LightningCurve type);
	static ZelTexture GetTextureByColor4Type(ColorSet color, LineCurve type);
	static ZelTexture GetBlackTexture() { return {Texture::Black(), ColorSet::Brown}; }

	// The mean brightness of a generated texture's profile; empty for any other texture.
	static std::optional<float> GetLightingScale(const Ref<Texture>& texture);
	static float GetHueValueForColor(ColorSet color); // in turns; negative for gray
	static const ColorInfo& GetColorInfo(ColorSet color);
	static ColorSet debugGetRandomColor(); // used in play; unseeded

	// Generate the next texture type, or all remaining ones, ahead of their use.
	static void WarmupNext();
	static void WarmupRemaining();

	// The size of a texel in UV units.
	static constexpr float fullUTexel = 1 / 6.0f, fullVTexel = 1 / 64.0f;
	static constexpr float halfUTexel = fullUTexel / 2, halfVTexel = fullVTexel / 2;
	static constexpr float multHalfUTexel = 1 - halfUTexel, multHalfVTexel = 1 - halfVTexel;
	static constexpr float multFullUTexel = 1 - fullUTexel, multFullVTexel = 1 - fullVTexel;

private:
	struct Generated;

	int LookUpWidth = 6, LookUpHeight = 64;
	float PowerMultiplier = 2; // brightness of the last column
	ColorHelperCurve tintCurve = ColorHelperCurve::TintPower1, powerCurve = ColorHelperCurve::Laser1,
					 hueCurve = ColorHelperCurve::Hue1, saturationCurve = ColorHelperCurve::Saturation2;
	Color32 tintColorYellow{200, 200, 0, 255}, tintColorYellow2{200, 200, 0, 255}, tintColorBlue{0, 0, 255, 255},
		tintColorGreen{0, 156, 0, 255}, tintColorWhite{255, 255, 255, 255}, tintColorRed{255, 0, 0, 255};
};
