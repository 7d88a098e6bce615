#include "palette/TextureGenerator.h"

#include "engine/base/Log.h"
#include "engine/base/PerApp.h"
#include "engine/base/Random.h"
#include "engine/objects/Describe.h"
#include "engine/resources/Resources.h"
#include "math/ExtensionsAnimationCurve.h"
#include "palette/CurveRimStripesStore.h"
#include "palette/CurveStores.h"
#include "palette/LookupRamp.h"

#include <array>
#include <unordered_map>

DESCRIBE(TextureGenerator,
		 (LookUpWidth, LookUpHeight, PowerMultiplier, tintCurve, powerCurve, hueCurve, saturationCurve, tintColorYellow,
		  tintColorYellow2, tintColorBlue, tintColorGreen, tintColorWhite, tintColorRed),
		 ())

namespace {

constexpr size_t COLORS = size_t(ColorSet::Last);
constexpr std::array<float, COLORS> HUES = {29, 62, 84, 166, 188, 222, 265, 285, 308, 335, 357, -1}; // degrees

template<class Store> std::vector<const Curve*> CurvesOf() {
	std::vector<const Curve*> curves;
	for (int i = 0; i < Store::Count(); ++i) curves.push_back(&Store::GetCurve(typename Store::CurveType(i)));
	return curves;
}

} // namespace

struct TextureGenerator::Generated {
	std::array<std::vector<Ref<Texture>>, size_t(TextureType::Last)> textures; // by color set, then by curve
	std::unordered_map<const Object*, float> lightness;
	TextureType warmerPhase = TextureType::Rims;
	Ref<TextureGenerator> recipe;

	Generated() {
		recipe = Load<TextureGenerator>("Pellucor/TextureGenerators");
		if (recipe != nullptr) return;
		Log::Error("No settings for the lookup textures", "Pellucor/TextureGenerators");
		recipe = New<TextureGenerator>();
	}

	const std::vector<Ref<Texture>>& Of(TextureType type) {
		std::vector<Ref<Texture>>& made = textures[size_t(type)];
		if (!made.empty()) return made;
		switch (type) {
		case TextureType::Rims: Make(made, CurvesOf<CurveRimStripesStore>(), {true, true}); break;
		case TextureType::Bar: Make(made, CurvesOf<CurveBarStripesStore>(), {false, true}); break;
		case TextureType::MathColors: Make(made, CurvesOf<CurveMathStore>(), {}); break;
		case TextureType::Glows: Make(made, CurvesOf<CurveGlowStore>(), {.blackLeft = true}); break;
		case TextureType::Lightning: Make(made, CurvesOf<CurveLightningStore>(), {.blackLeft = true}); break;
		case TextureType::Line: Make(made, CurvesOf<CurveLineStore>(), {}); break;
		case TextureType::Last: break;
		}
		return made;
	}

	void Make(std::vector<Ref<Texture>>& made, const std::vector<const Curve*>& curves, LookupEdges edges) {
		const TextureGenerator& use = *recipe;
		const Color32 tints[COLORS] = {use.tintColorYellow, use.tintColorYellow2, use.tintColorWhite,
									   use.tintColorYellow, use.tintColorYellow,  use.tintColorGreen,
									   use.tintColorBlue,   use.tintColorYellow,  use.tintColorYellow,
									   use.tintColorWhite,  use.tintColorYellow,  use.tintColorWhite};
		std::vector<Color> pixels(size_t(use.LookUpWidth * use.LookUpHeight));
		for (size_t color = 0; color < COLORS; ++color) {
			const LookupRamp ramp{.hue = HUES[color] / 360,
								  .tint = ToColor(tints[color]),
								  .powerMultiplier = use.PowerMultiplier,
								  .power = CurveColorHelperStore::GetCurve(use.powerCurve),
								  .saturation = CurveColorHelperStore::GetCurve(use.saturationCurve),
								  .hueShift = CurveColorHelperStore::GetCurve(use.hueCurve),
								  .tintPower = CurveColorHelperStore::GetCurve(use.tintCurve)};
			for (const Curve* curve : curves) {
				RenderLookup(ramp, *curve, edges, use.LookUpWidth, pixels);
				const Ref<Texture> texture = New<Texture>(use.LookUpWidth, use.LookUpHeight);
				texture->SetFilterMode(Texture::Filter::Profile);
				texture->SetPixels(pixels);
				texture->Apply(true);
				lightness[texture.Get()] = ExtensionsAnimationCurve::CalcArea(*curve);
				made.push_back(texture);
			}
		}
	}

	template<class Type> static ZelTexture Get(TextureType kind, ColorSet color, Type type) {
		const auto& textures = PerApp<Generated>().Of(kind);
		return {textures.at(size_t(type) + size_t(color) * size_t(Type::Last)), color};
	}
};

ZelTexture TextureGenerator::GetTextureByColor4Type(ColorSet color, RimCurve type) {
	return Generated::Get(TextureType::Rims, color, type);
}
ZelTexture TextureGenerator::GetTextureByColor4Type(ColorSet color, BarCurve type) {
	return Generated::Get(TextureType::Bar, color, type);
}
ZelTexture TextureGenerator::GetTextureByColor4Type(ColorSet color, MathCurve type) {
	return Generated::Get(TextureType::MathColors, color, type);
}
ZelTexture TextureGenerator::GetTextureByColor4Type(ColorSet color, GlowCurve type) {
	return Generated::Get(TextureType::Glows, color, type);
}
ZelTexture TextureGenerator::GetTextureByColor4Type(ColorSet color, LightningCurve type) {
	return Generated::Get(TextureType::Lightning, color, type);
}
ZelTexture TextureGenerator::GetTextureByColor4Type(ColorSet color, LineCurve type) {
	return Generated::Get(TextureType::Line, color, type);
}

std::optional<float> TextureGenerator::GetLightingScale(const Ref<Texture>& texture) {
	const auto& known = PerApp<Generated>().lightness;
	const auto found = known.find(texture.Get());
	return found == known.end() ? std::nullopt : std::optional(found->second);
}

float TextureGenerator::GetHueValueForColor(ColorSet color) { return HUES.at(size_t(color)) / 360; }

ColorSet TextureGenerator::debugGetRandomColor() { return ColorSet(Random::Range(0, int(ColorSet::Last))); }

void TextureGenerator::WarmupNext() {
	Generated& generated = PerApp<Generated>();
	if (generated.warmerPhase == TextureType::Last) return;
	generated.Of(generated.warmerPhase);
	generated.warmerPhase = TextureType(int(generated.warmerPhase) + 1);
}

void TextureGenerator::WarmupRemaining() {
	while (PerApp<Generated>().warmerPhase != TextureType::Last) WarmupNext();
}
