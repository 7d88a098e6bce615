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

using enum TextureGenerator::TextureType;

// The types that the game draws with. The others are generated on request only.
constexpr TextureGenerator::TextureType WARMED_UP[] = {Rims, MathColors, Glows, Lightning};

template<class Store> std::vector<const Curve*> CurvesOf() {
	std::vector<const Curve*> curves;
	for (int i = 0; i < Store::Count(); ++i) curves.push_back(&Store::GetCurve(typename Store::CurveType(i)));
	return curves;
}

} // namespace

struct TextureGenerator::Generated {
	// How each color set is mixed.
	struct Mix {
		float hue; // in degrees; negative for gray
		Color32 TextureGenerator::* tint;
	};
	static constexpr std::array<Mix, size_t(ColorSet::Last)> MIXES = {{
		{29, &TextureGenerator::tintColorYellow},  // Brown
		{62, &TextureGenerator::tintColorYellow2}, // Yellow
		{84, &TextureGenerator::tintColorWhite},   // Green
		{166, &TextureGenerator::tintColorYellow}, // Lime
		{188, &TextureGenerator::tintColorYellow}, // Metallic
		{222, &TextureGenerator::tintColorGreen},  // Aqua
		{265, &TextureGenerator::tintColorBlue},   // Blue
		{285, &TextureGenerator::tintColorYellow}, // Purple
		{308, &TextureGenerator::tintColorYellow}, // Purple2
		{335, &TextureGenerator::tintColorWhite},  // Pink
		{357, &TextureGenerator::tintColorYellow}, // Red
		{-1, &TextureGenerator::tintColorWhite},   // Gray
	}};

	std::array<std::vector<Ref<Texture>>, size_t(TextureType::Last)> textures; // by color set, then by curve
	std::unordered_map<const Object*, float> lightness;
	size_t warmerPhase = 0; // the next of WARMED_UP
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
		case Rims: Make(made, CurvesOf<CurveRimStripesStore>(), {.blackLeft = true, .blackTopBottom = true}); break;
		case Bar: Make(made, CurvesOf<CurveBarStripesStore>(), {.blackTopBottom = true}); break;
		case MathColors: Make(made, CurvesOf<CurveMathStore>(), {}); break;
		case Glows: Make(made, CurvesOf<CurveGlowStore>(), {.blackLeft = true}); break;
		case Lightning: Make(made, CurvesOf<CurveLightningStore>(), {.blackLeft = true}); break;
		case Line: Make(made, CurvesOf<CurveLineStore>(), {}); break;
		case Last: break;
		}
		return made;
	}

	void Make(std::vector<Ref<Texture>>& made, const std::vector<const Curve*>& curves, LookupEdges edges) {
		const TextureGenerator& use = *recipe;
		std::vector<Color> pixels(size_t(use.LookUpWidth * use.LookUpHeight));
		for (const Mix& mix : MIXES) {
			const LookupRamp ramp{.hue = mix.hue / 360,
								  .tint = ToColor(use.*mix.tint),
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
	return Generated::Get(Rims, color, type);
}
ZelTexture TextureGenerator::GetTextureByColor4Type(ColorSet color, BarCurve type) {
	return Generated::Get(Bar, color, type);
}
ZelTexture TextureGenerator::GetTextureByColor4Type(ColorSet color, MathCurve type) {
	return Generated::Get(MathColors, color, type);
}
ZelTexture TextureGenerator::GetTextureByColor4Type(ColorSet color, GlowCurve type) {
	return Generated::Get(Glows, color, type);
}
ZelTexture TextureGenerator::GetTextureByColor4Type(ColorSet color, LightningCurve type) {
	return Generated::Get(Lightning, color, type);
}
ZelTexture TextureGenerator::GetTextureByColor4Type(ColorSet color, LineCurve type) {
	return Generated::Get(Line, color, type);
}

std::optional<float> TextureGenerator::GetLightingScale(const Ref<Texture>& texture) {
	const auto& known = PerApp<Generated>().lightness;
	const auto found = known.find(texture.Get());
	return found == known.end() ? std::nullopt : std::optional(found->second);
}

float TextureGenerator::GetHueValueForColor(ColorSet color) { return Generated::MIXES.at(size_t(color)).hue / 360; }

ColorSet TextureGenerator::debugGetRandomColor() { return ColorSet(Random::Range(0, int(ColorSet::Last))); }

void TextureGenerator::WarmupNext() {
	Generated& generated = PerApp<Generated>();
	if (generated.warmerPhase < std::size(WARMED_UP)) generated.Of(WARMED_UP[generated.warmerPhase++]);
}

void TextureGenerator::WarmupRemaining() {
	while (PerApp<Generated>().warmerPhase < std::size(WARMED_UP)) WarmupNext();
}
