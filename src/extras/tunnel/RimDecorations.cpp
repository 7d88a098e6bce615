#include "extras/tunnel/RimDecorations.h"

#include "palette/TextureGenerator.h"

static void SetTextures(VisualSetup& setup, const TunnelGFX::ColorPair& pair) {
	setup.vsTexture = TextureGenerator::GetTextureByColor4Type(pair.mainColor, pair.mainFalloff);
	setup.vsTexture2 = TextureGenerator::GetTextureByColor4Type(pair.secColor, pair.secFalloff);
	setup.textureLightingScale = TextureGenerator::GetLightingScale(setup.vsTexture.texture).value_or(0);
}

void VisualFactory::SetTexture2AllSetups(Reserver& stream, ColorSet color0, RimCurve type0, ColorSet color1,
										 RimCurve type1) {
	for (const CountedRef<VisualSetup>& setup : stream.setups) SetTextures(*setup, {type0, type1, color0, color1});
}

void VisualFactory::SetTexture2Setup(Reserver& stream, int index, const TunnelGFX::ColorPair& pair) {
	if (index >= 0 && index < int(stream.setups.size())) SetTextures(*stream.setups[index], pair);
}

void VisualFactory::testReserve(const VisualComposite& composite, Reserver& stream) {
	stream.reserved.Clear();
	std::vector<Vec2> points;
	for (const int depth : {3, 11}) {
		SlotReserver::Indexer slot{.depth = depth};
		for (slot.arc = SlotReserver::HalfCircleRange.x; slot.arc <= SlotReserver::HalfCircleRange.y; ++slot.arc) {
			if (!composite.IsGloballyFreeSlot(slot) || !stream.reserved.TryReserveSlot(slot)) continue;
			const SlotReserver::Segment segment = SlotReserver::GetSlotCenterAndTangent(slot);
			const Vec2 half = segment.tangent * segment.tangentWidth;
			points.insert(points.end(), {segment.center - half, segment.center + half});
		}
	}
	const ColorSet color = stream.id == StepperIDs::Tunnel_Centers ? ColorSet::Lime : ColorSet::Brown;
	stream.setups = {VisualSetup::NewVisualSetup(
		RimSetup::NewRimSetup(points), TextureGenerator::GetTextureByColor4Type(color, RimCurve::CenterLaser))};
}

void TunnelGFX::Empty(Reserver& stream, std::vector<Vec2>& rims_pool) {
	const ZelTexture stripes = TextureGenerator::GetTextureByColor4Type(ColorSet::Gray, BarCurve::Stripes);
	stream.setups.push_back(VisualSetup::NewVisualSetup(RimSetup::NewRimSetup(rims_pool), stripes, stripes));
}
