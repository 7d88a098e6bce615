// What a game mode chooses when it decorates the tunnel: colors, falloff profiles and widths. The generators in
// TunnelGFX_Generators.h build rims from these.
#pragma once

#include "game/rims/VisualFactory.h"
#include "palette/ColorInfo.h"
#include "palette/CurveTypes.h"

class RecyclableRandomStates;

namespace TunnelGFX_Extensions {
const ColorInfo& ColorByIndex(std::span<const ColorSet> table, int index); // the index wraps around
const ColorInfo& RandomColor(std::span<const ColorSet> table);             // drawn from the level's seeded generators
} // namespace TunnelGFX_Extensions

namespace TunnelGFX {

inline constexpr ColorSet Base_Colors_Blue[] = {ColorSet::Blue, ColorSet::Aqua, ColorSet::Metallic};
inline constexpr ColorSet Base_Colors_Lime[] = {ColorSet::Lime, ColorSet::Green, ColorSet::Yellow};
inline constexpr ColorSet Base_Colors_All[] = {ColorSet::Brown, ColorSet::Yellow, ColorSet::Green,    ColorSet::Lime,
											   ColorSet::Aqua,  ColorSet::Blue,   ColorSet::Purple,   ColorSet::Purple2,
											   ColorSet::Pink,  ColorSet::Red,    ColorSet::Metallic, ColorSet::Gray};

// The two textures of a rim.
struct ColorPair {
	RimCurve mainFalloff = RimCurve::CenterLaser;
	RimCurve secFalloff = RimCurve::CenterLaser;
	ColorSet mainColor = ColorSet::Brown, secColor = ColorSet::Brown;
};

enum class ColorGroup { Main, Sec };

struct ColorStore {
	ColorPair mainPair, secPair;

	const ColorPair& GetColorPair(ColorGroup group) const { return group == ColorGroup::Main ? mainPair : secPair; }
	ZelTexture GetTexture1(ColorGroup group) const;
	ZelTexture GetTexture2(ColorGroup group) const;
	void SetPair(ColorGroup group, ColorSet mainColor, RimCurve mainFalloff, ColorSet secColor, RimCurve secFalloff) {
		(group == ColorGroup::Main ? mainPair : secPair) = {mainFalloff, secFalloff, mainColor, secColor};
	}
};

struct Config {
	RecyclableRandomStates* generators; // the decorating mode's
	ColorStore Colors;
	ColorGroup usedColorGroup = ColorGroup::Main;
	float absoluteWidth = 0.8f; // the maximum rim width
	float extraMult = 1;        // a factor on the randomly drawn width
	int customDepth = 3;        // slot depth

	static Config GetDefaultRimVisuals(RecyclableRandomStates& generators, const ColorStore& colorSet) {
		return {&generators, colorSet};
	}
	void ResetRimWidth() { absoluteWidth = 0.8f; }
	void SetRimWidth(float w, float extra) {
		absoluteWidth = w;
		extraMult = extra;
	}
	void SetDepth(int depthOffset) { customDepth = depthOffset + 3; }
	int GetDepth() const { return customDepth < 1 ? 3 : customDepth; }

	float RandomRimWidth(float minWidth) const;
	float RandomRim(float minWidth, float maxWidth, float scale) const;
};

// Optional transform of a slot's end points.
using EvaluatePoint = std::function<Vec2(const SlotReserver::Indexer&, Vec2)>;

// Reserves the free slots in `range` and appends their segments to the stream's `currentRims`, in the square -1..1. A
// width below 1 pulls them towards the nearest tunnel corner.
void Filler(const VisualComposite& composite, Reserver& reserver, SlotReserver::Indexer si, float width, Int2 range,
			const EvaluatePoint& onEvaluate = {});
// The same for a plane outside the walls, which reserves no slots.
void Filler(Reserver& reserver, SlotReserver::Indexer si, float width, Int2 range, SlotReserver::CustomMode side);

} // namespace TunnelGFX
