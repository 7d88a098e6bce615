/*
 * Picks colors and random widths for rims and turns ranges of slots into pairs of end points. Both
 * `Filler` overloads append to the stream's `currentRims` and keep what is there, so several calls
 * can build up one rim. The points are in unit coordinates, and the generators scale them
 * afterwards.
 */
#include "game/rims/TunnelGFX.h"

#include "game/tunnel/WorldCreator.h"
#include "math/ZELMathf.h"
#include "math/ZELVectors.h"
#include "math/random/RandomStates.h"
#include "palette/TextureGenerator.h"

const ColorInfo& TunnelGFX_Extensions::ColorByIndex(std::span<const ColorSet> table, int index) {
	// `table` must not be empty, since its size is the divisor. Index -1 in a table of three picks
	// entry 2.
	return TextureGenerator::GetColorInfo(table[ZELMathf::Mod(index, int(table.size()))]);
}

const ColorInfo& TunnelGFX_Extensions::RandomColor(std::span<const ColorSet> table) {
	return ColorByIndex(table, RandomCurrent::generator().RangeInt1024(RandomGenerator::Visual_2nd));
}

namespace TunnelGFX {

ZelTexture ColorStore::GetTexture1(ColorGroup group) const {
	const ColorPair& pair = GetColorPair(group);
	return TextureGenerator::GetTextureByColor4Type(pair.mainColor, pair.mainFalloff);
}

ZelTexture ColorStore::GetTexture2(ColorGroup group) const {
	const ColorPair& pair = GetColorPair(group);
	return TextureGenerator::GetTextureByColor4Type(pair.secColor, pair.secFalloff);
}

float Config::RandomRimWidth(float minWidth) const {
	// `extraMult` applies after the interpolation, so the result can exceed `absoluteWidth`: from
	// 0.4 to 0.8, a draw of 0.5 gives 0.6, and a factor of 1.5 makes it 0.9.
	return Lerp(minWidth, absoluteWidth, generators->Range01(RandomGenerator::Visual_2nd)) * extraMult;
}

float Config::RandomRim(float minWidth, float maxWidth, float scale) const {
	return generators->Range(RandomGenerator::Visual_2nd, minWidth, maxWidth) * scale;
}

void Filler(const VisualComposite& composite, Reserver& reserver, SlotReserver::Indexer si, float width, Int2 range,
			const EvaluatePoint& onEvaluate) {
	const float aspect = WorldCreator::TunnelAspect();
	for (si.arc = range.x; si.arc <= range.y; ++si.arc) {
		// The first test covers the composite's streams of the slot's type. Only if it passes is
		// the slot marked in this stream's own grid; a taken slot is skipped and leaves a gap.
		if (!composite.IsGloballyFreeSlot(si) || !reserver.reserved.TryReserveSlot(si)) continue;
		const SlotReserver::Segment segment = SlotReserver::GetSlotCenterAndTangent(si);
		Vec2 half = segment.tangent * segment.tangentWidth;
		half.y *= aspect;
		for (const Vec2 end : {segment.center - half, segment.center + half}) {
			const Vec2 p = ZELVectors::ScaleInsideFromCornerUnit(end, width, aspect);
			reserver.currentRims.push_back(onEvaluate ? onEvaluate(si, p) : p);
		}
	}
}

void Filler(Reserver& reserver, SlotReserver::Indexer si, float width, Int2 range, SlotReserver::CustomMode side) {
	si.customMode = side;
	for (si.arc = range.x; si.arc <= range.y; ++si.arc) {
		const SlotReserver::Segment segment = SlotReserver::GetSlotCenterAndTangent(si);
		const Vec2 half = segment.tangent * (segment.tangentWidth * width);
		// Here `width` scales about the segment's midpoint. On the top plane at width 1, neighbors
		// touch and arcs -5 to 5 reach from -8.25 to 8.25, which doubling x makes -16.5 to 16.5.
		for (const Vec2 end : {segment.center - half, segment.center + half})
			reserver.currentRims.push_back({2 * end.x, end.y});
	}
}

} // namespace TunnelGFX
