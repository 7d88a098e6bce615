// What the game modes choose when they decorate the tunnel: colours, profiles and widths. The generators in
// TunnelGFX_Generators.h make strips of light from these.
#pragma once

#include "game/rims/VisualFactory.h"
#include "palette/ColorInfo.h"
#include "palette/CurveTypes.h"

class RecyclableRandomStates;

namespace TunnelGFX {

inline constexpr ColorSet Base_Colors_Blue[] = {ColorSet::Blue, ColorSet::Aqua, ColorSet::Metallic};
inline constexpr ColorSet Base_Colors_Lime[] = {ColorSet::Lime, ColorSet::Green, ColorSet::Yellow};
inline constexpr ColorSet Base_Colors_All[] = {ColorSet::Brown, ColorSet::Yellow, ColorSet::Green,    ColorSet::Lime,
											   ColorSet::Aqua,  ColorSet::Blue,   ColorSet::Purple,   ColorSet::Purple2,
											   ColorSet::Pink,  ColorSet::Red,    ColorSet::Metallic, ColorSet::Gray};

const ColorInfo& ColorByIndex(std::span<const ColorSet> table, int index); // any number wraps around
const ColorInfo& RandomColor(std::span<const ColorSet> table);             // by the level's seeds

// The two textures of a strip.
struct ColorPair {
	RimCurve mainFalloff = RimCurve::CenterLaser, secFalloff = RimCurve::CenterLaser;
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
	RecyclableRandomStates* generators; // of the mode that decorates
	ColorStore Colors;
	ColorGroup usedColorGroup = ColorGroup::Main;
	float absoluteWidth = 0.8f, extraMult = 1; // the widest that a strip may be, and a factor on what is drawn
	int customDepth = 3;                       // of the slots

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

// May move a point of a slot.
using EvaluatePoint = std::function<Vec2(const SlotReserver::Indexer&, Vec2)>;

// Takes the free slots of these arcs and appends their segments to the stream's `currentRims`, in the square -1..1.
// A width below 1 pulls them towards the nearest corner.
void Filler(const VisualComposite& composite, Reserver& reserver, SlotReserver::Indexer si, float width, Int2 range,
			const EvaluatePoint& onEvaluate = {});
// The same on a plane beyond the walls, where nothing is reserved.
void Filler(Reserver& reserver, SlotReserver::Indexer si, float width, Int2 range, SlotReserver::CustomMode side);

}
