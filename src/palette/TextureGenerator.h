// Generates the small lookup textures through which all glows are drawn: one per profile curve and color set. u runs
// from black to white-hot, v across the profile. Each texture type is generated on first use or by the warm-up, and
// then kept.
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

	// Generate the next texture type, or all remaining ones, ahead of their use. Only those that the game draws with.
	static void WarmupNext();
	static void WarmupRemaining();

	// The size of a texel in UV units.
	static constexpr float fullUTexel = 1 / 6.0f;
	static constexpr float fullVTexel = 1 / 64.0f;
	static constexpr float halfUTexel = fullUTexel / 2;
	static constexpr float halfVTexel = fullVTexel / 2;
	static constexpr float multHalfUTexel = 1 - halfUTexel;
	static constexpr float multHalfVTexel = 1 - halfVTexel;
	static constexpr float multFullUTexel = 1 - fullUTexel;
	static constexpr float multFullVTexel = 1 - fullVTexel;

private:
	struct Generated;

	int LookUpWidth = 6, LookUpHeight = 64;
	float PowerMultiplier = 2; // brightness of the last column
	ColorHelperCurve tintCurve = ColorHelperCurve::TintPower1;
	ColorHelperCurve powerCurve = ColorHelperCurve::Laser1;
	ColorHelperCurve hueCurve = ColorHelperCurve::Hue1;
	ColorHelperCurve saturationCurve = ColorHelperCurve::Saturation2;
	Color32 tintColorYellow{200, 200, 0, 255};
	Color32 tintColorYellow2{200, 200, 0, 255};
	Color32 tintColorBlue{0, 0, 255, 255};
	Color32 tintColorGreen{0, 156, 0, 255};
	Color32 tintColorWhite{255, 255, 255, 255};
	Color32 tintColorRed{255, 0, 0, 255};
};
